import { router } from 'expo-router';

/** A screen that was opened by a link, or reloaded in a browser, has nothing behind it. */
export function goBackOrHome(): void {
  if (router.canGoBack()) router.back();
  else router.replace('/home');
}
