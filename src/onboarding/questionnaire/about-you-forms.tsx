/*
 * Holds the two question forms of the onboarding and the small fields they are built from. Both
 * forms read the answers from one shared store and send each change straight back to it, so there
 * is no submit step, and answers survive when a page is left and mounted again. Local state is
 * limited to what the store should not know: whether the name has been edited, and the raw text of
 * a field. The labelled wrapper, the text field and the button group know nothing about the
 * questions; they get a value and report changes through a callback.
 */
import {
  Box,
  FormControlLabel,
  Switch,
  TextField,
  type TextFieldProps,
  ToggleButton,
  ToggleButtonGroup,
  Typography,
} from '@mui/material'
import { type ReactNode, useEffect, useId, useState } from 'react'
import { translateKey } from '../../ui/language/language'
import { useStore } from '../../ui/use-store'
import { CountryField } from './country-picker'
import { changeAnswers, onboardingDataProvider } from './onboarding-answers'

/**
 * Shared by the text fields, the switch and the button groups, so that all questions look alike.
 */
const labelText = { fontSize: 16.2, fontWeight: 500, '@media (max-width: 359.95px)': { fontSize: 14.4 } }

/** Asks for name and country, and for the business if there is one. */
export function UserInfoPart1Form() {
  // Subscribes to the store, so the form also updates when a profile fills in the answers later.
  // The field for the business address is mounted while the switch is on.
  const answers = useStore(onboardingDataProvider)
  // Starts as false, so that an empty name is not marked as an error as soon as the form opens.
  const [nameTouched, setNameTouched] = useState(false)
  const nameMissing = nameTouched && !answers.displayName
  const nameLabel = translateKey('onboarding.userInfo.name')

  return (
    <Box sx={{ maxWidth: 400, marginInline: 'auto', paddingInline: 2, paddingBlock: 1, textAlign: 'start' }}>
      <Box sx={{ display: 'flex', gap: '12px', marginBottom: '14px' }}>
        <Labelled label={nameLabel} sx={{ flex: 1, minWidth: 0 }}>
          {(id) => (
            <AnswerField
              id={id}
              answer={answers.displayName}
              placeholder={translateKey('onboarding.userInfo.name.hint')}
              autoComplete="name"
              error={nameMissing}
              helperText={
                nameMissing && translateKey('onboarding.field.required.named').replaceAll('{}', nameLabel)
              }
              onFocus={({ target }) => target.select()}
              onBlur={() => setNameTouched(true)}
              onAnswer={(displayName) => {
                // From the first keystroke on, clearing the name shows the error at once.
                setNameTouched(true)
                changeAnswers({ displayName })
              }}
            />
          )}
        </Labelled>
        <Labelled label={translateKey('onboarding.userInfo.country')}>
          {(id) => <CountryField id={id} country={answers.country} />}
        </Labelled>
      </Box>
      {answers.isBusinessUser && (
        <Labelled label={translateKey('onboarding.userInfo.businessUrl')} sx={{ marginBlock: '7px 14px' }}>
          {(id) => (
            <AnswerField
              id={id}
              answer={answers.businessUrl}
              placeholder={translateKey('onboarding.userInfo.businessUrl.hint')}
              type="url"
              autoComplete="url"
              onAnswer={(businessUrl) => changeAnswers({ businessUrl })}
            />
          )}
        </Labelled>
      )}
      <FormControlLabel
        labelPlacement="start"
        sx={{ display: 'flex', justifyContent: 'space-between', gap: 1, marginTop: '14px', marginInline: 0 }}
        control={
          <Switch
            checked={answers.isBusinessUser}
            onChange={(_, isBusinessUser) => changeAnswers({ isBusinessUser })}
          />
        }
        label={
          <>
            <Typography sx={labelText}>{translateKey('onboarding.userInfo.isBusiness')}</Typography>
            <Typography variant="body2" color="textSecondary">
              {translateKey('onboarding.userInfo.isBusiness.hint')}
            </Typography>
          </>
        }
      />
    </Box>
  )
}

interface LabelledProps {
  readonly label: string
  readonly sx?: object
  /**
   * A function instead of an element, because the id is created inside Labelled. The child must
   * put it on its input, or a tap on the label does not focus the field.
   */
  readonly children: (id: string) => ReactNode
}

function Labelled({ label, sx, children }: LabelledProps) {
  // Unique for each instance, so several labelled fields on a page do not share an id.
  const id = useId()
  return (
    <Box sx={sx}>
      <Typography component="label" htmlFor={id} sx={{ ...labelText, display: 'block', marginBottom: '5px' }}>
        {label}
      </Typography>
      {children(id)}
    </Box>
  )
}

type AnswerFieldProps = TextFieldProps & {
  /**
   * Null while the question has no answer; the field then shows an empty text.
   */
  readonly answer: string | null
  readonly onAnswer: (typed: string) => void
}

/** Displays what was typed, but stores the answer without surrounding spaces. */
function AnswerField({ answer, onAnswer, ...field }: AnswerFieldProps) {
  // The raw text, shown as long as it equals the stored answer apart from outer spaces. With "Ann
  // " typed and "Ann" stored, the space stays visible, so the user can go on to a second name.
  // When the store gets another value, such as a name from the profile, the two differ and the
  // stored one is shown.
  const [typed, setTyped] = useState('')
  // An input in React needs a text as its value to stay controlled, so null becomes an empty one.
  const stored = answer ?? ''
  return (
    <TextField
      {...field}
      fullWidth
      size="small"
      value={typed.trim() === stored ? typed : stored}
      onChange={({ target }) => {
        // Both updates belong together: the comparison above needs the raw text and the stored
        // answer to come from the same keystroke.
        setTyped(target.value)
        onAnswer(target.value)
      }}
      onBlur={() => setTyped(stored)}
      onKeyDown={({ key, target }) => {
        // Enter has nothing to submit here, so it leaves the field, which closes the on-screen
        // keyboard and drops the outer spaces from the display.
        if (key === 'Enter') (target as HTMLElement).blur()
      }}
      sx={{
        '& .MuiInputBase-root': {
          borderRadius: '12px',
          // Taken from the theme, because the page behind the field has a coloured gradient.
          background: (theme) => theme.palette.background.paper,
        },
        '& input': { paddingBlock: '13px' },
      }}
    />
  )
}

/** Asks for experience and units. Users who skip it count as beginners. */
export function UserInfoPart2Form() {
  const { weavingExpertise, preferredHeightMetric, preferredWeightMetric } = useStore(onboardingDataProvider)

  // Stores the default when the page opens, so the beginner button appears chosen and the answer
  // is set even without a tap. It is an effect because a store must not be changed during
  // rendering. The change runs the effect once more, which then finds "beginner" and does nothing.
  useEffect(() => {
    if (weavingExpertise === 'unknown') changeAnswers({ weavingExpertise: 'beginner' })
  }, [weavingExpertise])

  return (
    <Box sx={{ paddingBlock: 'clamp(12px, 4vw, 24px)', display: 'grid', gap: 'clamp(16px, 2.5vh, 30px)' }}>
      <Choice
        label={translateKey('onboarding.userInfo.expertise')}
        options={[
          ['beginner', translateKey('expertise.beginner')],
          ['intermediate', translateKey('expertise.intermediate')],
          ['advanced', translateKey('expertise.advanced')],
        ]}
        chosen={weavingExpertise}
        minButtonWidth="clamp(24px, 20vw, 90px)"
        onChoose={(chosen) => changeAnswers({ weavingExpertise: chosen })}
      />
      <Box sx={{ display: 'flex', justifyContent: 'center', gap: 'clamp(6px, 3vw, 20px)' }}>
        <Choice
          label={translateKey('onboarding.metrics.height')}
          options={[
            ['cm', 'cm'],
            ['inches', 'ft/in'],
          ]}
          chosen={preferredHeightMetric}
          minButtonWidth="clamp(18px, 12.5vw, 50px)"
          onChoose={(chosen) => changeAnswers({ preferredHeightMetric: chosen })}
        />
        <Choice
          label={translateKey('onboarding.metrics.weight')}
          options={[
            ['g', 'g'],
            ['oz', 'oz'],
          ]}
          chosen={preferredWeightMetric}
          minButtonWidth="clamp(18px, 12.5vw, 50px)"
          onChoose={(chosen) => changeAnswers({ preferredWeightMetric: chosen })}
        />
      </Box>
    </Box>
  )
}

/**
 * The type parameter ties the options to the callback, so onChoose receives one of the listed
 * values and needs no cast.
 */
interface ChoiceProps<T extends string> {
  readonly label: string
  /**
   * The first part is stored, the second is shown: "inches" appears as "ft/in".
   */
  readonly options: readonly (readonly [value: T, text: string])[]
  /**
   * A plain string, because the store can hold a value that is no option, such as "unknown". No
   * button is pressed then.
   */
  readonly chosen: string
  /** The minimum width of a button. */
  readonly minButtonWidth: string
  readonly onChoose: (value: T) => void
}

/**
 * In exclusive mode the group reports null when the pressed button is tapped again. That is
 * ignored, so a choice can be replaced but not cleared. An empty string would be ignored too and
 * cannot serve as an option. If the buttons do not fit, the row scrolls sideways instead of
 * widening the page.
 */
function Choice<T extends string>({ label, options, chosen, minButtonWidth, onChoose }: ChoiceProps<T>) {
  return (
    <Box sx={{ minWidth: 0 }}>
      <Typography sx={{ ...labelText, marginBottom: '4px' }}>{label}</Typography>
      <Box sx={{ overflowX: 'auto', scrollbarWidth: 'none' }}>
        <ToggleButtonGroup
          exclusive
          aria-label={label}
          value={chosen}
          onChange={(_, value: T | null) => value && onChoose(value)}
          sx={{ borderRadius: '12px', background: (theme) => theme.palette.background.paper }}
        >
          {options.map(([value, text]) => (
            <ToggleButton
              key={value}
              value={value}
              color="primary"
              sx={{
                minWidth: minButtonWidth,
                height: 40,
                paddingInline: '10px',
                borderRadius: '12px',
                fontSize: 15,
                textTransform: 'none',
                whiteSpace: 'nowrap',
              }}
            >
              {text}
            </ToggleButton>
          ))}
        </ToggleButtonGroup>
      </Box>
    </Box>
  )
}
