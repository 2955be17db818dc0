import { PlexMonoWeightMap, PlexScansWeightMap } from './fontFaces';

/** What a browser loads at start. */
export const FONT_FILES = {
  [PlexScansWeightMap.light]: require('@/assets/fonts/IBMPlexSans-Light.ttf'),
  [PlexScansWeightMap.regular]: require('@/assets/fonts/IBMPlexSans-Regular.ttf'),
  [PlexScansWeightMap.medium]: require('@/assets/fonts/IBMPlexSans-Medium.ttf'),
  [PlexScansWeightMap.semibold]: require('@/assets/fonts/IBMPlexSans-SemiBold.ttf'),
  [PlexScansWeightMap.bold]: require('@/assets/fonts/IBMPlexSans-Bold.ttf'),
  [PlexMonoWeightMap.regular]: require('@/assets/fonts/IBMPlexMono-Regular.ttf'),
  [PlexMonoWeightMap.medium]: require('@/assets/fonts/IBMPlexMono-Medium.ttf'),
  [PlexMonoWeightMap.semibold]: require('@/assets/fonts/IBMPlexMono-SemiBold.ttf'),
  [PlexMonoWeightMap.bold]: require('@/assets/fonts/IBMPlexMono-Bold.ttf'),
};
