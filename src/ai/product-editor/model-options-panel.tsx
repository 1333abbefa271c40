/*
 * Lets the user choose the age, skin tone and gender of the person who wears the piece. The panel
 * holds no state: it reads the choices from the editor's store, and a press writes back to that
 * store, which renders the panel again. Gender goes through selectGender and not changeChoices,
 * because skin tone and age group have to be set or cleared with it.
 */
import ChildCare from '@mui/icons-material/ChildCare'
import Elderly from '@mui/icons-material/Elderly'
import Face from '@mui/icons-material/Face'
import Female from '@mui/icons-material/Female'
import Male from '@mui/icons-material/Male'
import Person from '@mui/icons-material/Person'
import type { ReactNode } from 'react'
import { IconPress } from '../../ui/controls/icon-press'
import { Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { useStore } from '../../ui/use-store'
import styles from './model-options-panel.module.css'
import { type AiAgeGroup, aiAgeGroups, aiSkinTones } from './product-choices'
import { changeChoices, type ProductEditor, selectGender } from './product-editor-state'
import { skinColours } from './skin-colours'

/**
 * Typed as a Record, so a new age group does not compile until it has an icon and a name. The
 * translation keys differ from the codes: "teenager" uses age_teen.
 */
const ages: Record<AiAgeGroup, { readonly icon: ReactNode; readonly name: string }> = {
  child: { icon: <ChildCare />, name: 'ai_editor.age_young' },
  teenager: { icon: <Face />, name: 'ai_editor.age_teen' },
  adult: { icon: <Person />, name: 'ai_editor.age_adult' },
  mature: { icon: <Elderly />, name: 'ai_editor.age_mature' },
}

/**
 * Options for the person who wears the piece. In scenes without a person the panel is hidden but keeps its space, so
 * that the scenes do not move.
 */
export function ModelOptionsPanel({ editor }: { readonly editor: ProductEditor }) {
  const { gender, skinTone, ageGroup } = useStore(editor, (state) => state.choices)
  // A plain function that returns an element, not a component: a component defined in here would
  // be a new type on each render, and React would mount its button again.
  const genderButton = (wanted: 'female' | 'male', name: string, icon: ReactNode) => (
    <IconPress
      icon={icon}
      label={translateKey(name)}
      aria-pressed={gender === wanted}
      onClick={() => selectGender(editor, wanted)}
      className={styles.gender}
    />
  )
  // Hiding by visibility also keeps the buttons out of the tab order and away from screen readers.
  // The swatches show just a colour, so their labels count from one: "olive", at index 3, is
  // number 4.
  return (
    <div className={styles.panel} style={{ visibility: gender === 'none' ? 'hidden' : undefined }}>
      <div className={styles.ages}>
        {aiAgeGroups.map((age) => (
          <Press
            key={age}
            aria-pressed={age === ageGroup}
            onClick={() => changeChoices(editor, { ageGroup: age })}
            className={styles.age}
          >
            {ages[age].icon}
            {translateKey(ages[age].name)}
          </Press>
        ))}
      </div>
      <div className={styles.looks}>
        {genderButton('female', 'ai_editor.female', <Female />)}
        {aiSkinTones.map((tone, number) => (
          <Press
            key={tone}
            aria-label={`${translateKey('ai_editor.skin_tone')} ${number + 1}`}
            aria-pressed={tone === skinTone}
            onClick={() => changeChoices(editor, { skinTone: tone })}
            className={styles.skin}
            style={{ background: skinColours[tone] }}
          />
        ))}
        {genderButton('male', 'ai_editor.male', <Male />)}
      </div>
    </div>
  )
}
