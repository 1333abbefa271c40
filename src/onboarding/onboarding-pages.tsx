/*
 * Defines what the onboarding asks and tells, as an ordered list of page objects with translated
 * texts, a picture and a React element for the content. The screen walks through this list by
 * index, and the page view draws one entry at a time. The forms in the content write to the store
 * of answers, and the obstacle of a page gets these answers back to decide whether the user may go
 * on. The small components below supply the content of the pages that only inform.
 */
import FavoriteBorder from '@mui/icons-material/FavoriteBorder'
import { Box, Typography } from '@mui/material'
import type { ReactNode } from 'react'
import { assetAddress } from '../platform/assets'
import { translateKey } from '../ui/language/language'
import { LanguageSelector } from '../ui/language/language-selector'
import { parseBoldMarkup } from './bold-text'
import { OnboardingImageCarousel } from './image-title-carousel'
import { UserInfoPart1Form, UserInfoPart2Form } from './questionnaire/about-you-forms'
import { missingAnswer, type OnboardingData } from './questionnaire/onboarding-answers'

/**
 * Plain data without state of its own, so it can be built again on each render.
 */
export interface OnboardingPage {
  readonly title: string
  readonly description: string
  /** Without a picture, a diamond is shown above the title. */
  readonly image?: string
  /**
   * Also affects the layout: on a phone in landscape, a page with content gets two columns.
   */
  readonly content?: ReactNode
  /** Returns the reason why the user cannot continue yet. */
  readonly obstacle?: (answers: OnboardingData) => string | null
}

/**
 * Shared by the welcome, mission and features pages.
 */
const logo = 'assets/vector_logo_needle.png'

/** In the current language. */
export function buildOnboardingPages(): readonly OnboardingPage[] {
  // The order here is the order on the screen, and the page decorations are calculated from the
  // same index. Inserting or moving a page therefore also changes which cups and tubes appear
  // beside the others. The texts are looked up during the call, so a new language needs a new
  // call. The content elements are just descriptions until the screen mounts their page.
  return [
    {
      title: translateKey('onboarding.welcome.title'),
      description: translateKey('onboarding.welcome.description'),
      image: logo,
      content: (
        <Box sx={{ display: 'grid', justifyContent: 'center' }}>
          <LanguageSelector />
        </Box>
      ),
    },
    {
      title: translateKey('onboarding.userInfo.part1.title'),
      description: translateKey('onboarding.userInfo.part1.description'),
      image: 'assets/images/insel.png',
      content: <UserInfoPart1Form />,
      obstacle: missingAnswer,
    },
    {
      title: translateKey('onboarding.userInfo.part2.title'),
      description: translateKey('onboarding.userInfo.part2.description'),
      image: 'assets/images/mesura_2.png',
      content: <UserInfoPart2Form />,
    },
    {
      title: translateKey('onboarding.mission.title'),
      description: translateKey('onboarding.mission.description'),
      image: logo,
      content: <MissionContent />,
    },
    {
      title: translateKey('onboarding.features.title'),
      description: translateKey('onboarding.welcome.description'),
      image: logo,
      content: <FeaturePictures />,
    },
    {
      title: translateKey('onboarding.3d_modeling.title'),
      description: translateKey('onboarding.3d_modeling.description'),
      content: <AhaDemoContent />,
    },
  ]
}

/**
 * The first paragraph passes through parseBoldMarkup, while the second is shown as plain text, so
 * bold markup has an effect in the first alone.
 */
function MissionContent() {
  const paragraph = { lineHeight: 1.5, textAlign: 'center' }
  return (
    <Box
      sx={{ maxWidth: 640, marginInline: 'auto', paddingInline: 2, paddingBottom: 3, textAlign: 'center' }}
    >
      <FavoriteBorder color="primary" sx={{ fontSize: 60, marginBottom: 3 }} />
      <Typography
        sx={{ ...paragraph, marginBottom: 2, '@media (max-width: 359.95px)': { marginBottom: '10px' } }}
      >
        {parseBoldMarkup(translateKey('onboarding.mission.p2'))}
      </Typography>
      <Typography sx={paragraph}>{translateKey('onboarding.mission.p3')}</Typography>
    </Box>
  )
}

/** Spans the full width of the screen. */
function FeaturePictures() {
  // The page view adds an inline padding of 2 around the page and another 2 around the content.
  // The margin of -4 cancels both. If one of these paddings changes, this value must follow. The
  // carousel uses the picture paths as keys, so each path may appear once in the list.
  return (
    <Box sx={{ marginInline: -4 }}>
      <OnboardingImageCarousel
        items={[
          { image: 'assets/features/feature_2.jpg', title: translateKey('onboarding.features.draw') },
          {
            image: 'assets/features/feature_1.jpg',
            title: translateKey('onboarding.features.photo_to_pattern'),
          },
          { image: 'assets/features/feature_7.jpg', title: translateKey('onboarding.features.stitches') },
          { image: 'assets/features/feature_3.jpg', title: translateKey('onboarding.features.weave') },
          { image: 'assets/features/feature_4.jpg', title: translateKey('onboarding.features.colours') },
          { image: 'assets/features/feature_5.jpg', title: translateKey('onboarding.features.print') },
          { image: 'assets/features/feature_6.jpg', title: translateKey('onboarding.features.preview') },
        ]}
      />
    </Box>
  )
}

/**
 * The picture is at most 300px high and takes half of a lower screen, for example 200px of 400px.
 * It is cropped rather than distorted to fill its box.
 */
function AhaDemoContent() {
  return (
    <Box sx={{ paddingInline: 2, textAlign: 'center' }}>
      <Box
        component="img"
        src={assetAddress('assets/3d_animation_2.jpg')}
        alt=""
        sx={{
          height: 'min(300px, 50vh)',
          width: '100%',
          maxWidth: 400,
          objectFit: 'cover',
          borderRadius: '14.5px',
        }}
      />
      <Typography sx={{ marginTop: 4, paddingInline: 3, fontSize: 14 }}>
        {translateKey('onboarding.aha_demo.description')}
      </Typography>
    </Box>
  )
}
