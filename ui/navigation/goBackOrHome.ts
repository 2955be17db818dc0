import { router } from 'expo-router';
import { goHome } from './goHome';

/** A screen that was opened by a link, or reloaded in a browser, has nothing behind it. */
export function goBackOrHome(): void {
  if (router.canGoBack()) router.back();
  else goHome();
}
