/**
 * Where the constants stand that a module's own definition only calls up: the reader doesn't follow
 * such calls.
 */
export const COMPUTED_CONSTANTS: Readonly<Record<string, string>> = {
  ExponentConstants:
    'expo-constants/android/src/main/java/expo/modules/constants/ConstantsService.kt',
  ExpoUpdates: 'expo-updates/android/src/main/java/expo/modules/updates/IUpdatesController.kt',
};
