import { isEmptyBeadColor } from '../../../basics/argb'
import { HuefindBar } from '../../../photo-packages/huefind-bar'
import { HuefindMatchesPanel } from '../../../photo-packages/huefind-matches-panel'
import { useStore } from '../../../ui/use-store'
import { lastSampledColour } from '../../state/tool-modes'

/** The beads that are most similar to the picked colour, and the settings of the search. */
export function HuefindPanel() {
  const picked = useStore(lastSampledColour)?.colour ?? null
  return (
    <div style={{ padding: '4px 8px' }}>
      <HuefindMatchesPanel
        colour={picked !== null && isEmptyBeadColor(picked) ? null : picked}
        onClose={() => lastSampledColour.setState(null, true)}
      />
      <HuefindBar />
    </div>
  )
}
