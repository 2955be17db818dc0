import { type Href, router } from 'expo-router';

/**
 * Opens a page of messaging from elsewhere in the app, with the messaging tabs beneath it: in place of what
 * lies over the tabs, as messaging is one of them.
 */
export function openMessaging(path: Href): void {
  const open = router.canDismiss() ? router.dismissTo : router.push;
  open(path, { withAnchor: true });
}
