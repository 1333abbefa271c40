/*
 * Shows a few scene drawings as examples above a text that says image generation is not
 * configured. It borrows the header and styles of the wizard, but offers no way on or back, just
 * closing.
 */
import { translateKey } from '../../ui/language/language'
import { closePage } from '../../ui/navigation'
import type { AiSceneStyle } from './product-choices'
import { SceneDrawing } from './scene-drawing'
import styles from './wizard.module.css'
import { WizardHeader } from './wizard-frame'

/**
 * Each scene may appear once, since the scene is also the React key of its drawing.
 */
const examples: readonly AiSceneStyle[] = ['lifestyleCasual', 'productShowcaseBoutique', 'party']

/** Shown in place of the wizard when there is no image model. */
export const NoImageModel = () => (
  <main className={styles.wizard}>
    <WizardHeader page="result" onClose={closePage} />
    <div className={styles.none}>
      <div className={styles.examples}>
        {examples.map((scene) => (
          <SceneDrawing key={scene} scene={scene} />
        ))}
      </div>
      <p>{translateKey('ai_editor.not_configured')}</p>
    </div>
  </main>
)
