import { type Href, router } from 'expo-router';

/**
 * Lays the page over the tab in sight, or in place of the page that is there. Messaging lies within
 * the tabs, with its first screen beneath each of its pages.
 */
export function openNotificationRoute(route: string, segments: readonly string[]): void {
  const [, area, tab, page] = segments;
  const isMessage = /^\/im(\/|$)/.test(route);
  const isOverTabs = area !== '(tabs)';
  const isOverMessages = tab === 'im' && page !== '(main)';
  const open = isOverTabs || (isMessage && isOverMessages) ? router.dismissTo : router.push;
  open(route as Href, { withAnchor: isMessage });
}
