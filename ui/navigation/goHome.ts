import { router } from 'expo-router';

/** Back to the tabs below where there are any: a plain "replace" would lay a second set over them. */
export function goHome(): void {
  router.dismissTo('/home');
}
