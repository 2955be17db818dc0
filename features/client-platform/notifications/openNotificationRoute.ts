import { type Href, router } from 'expo-router';
import { openMessaging } from '@/frame/openMessaging';

/** Lays the page over the tab in sight, or in place of the page that is there. */
export function openNotificationRoute(route: string, segments: readonly string[]): void {
  const isOverTabs = segments[1] !== '(tabs)';
  if (/^\/im(\/|$)/.test(route)) openMessaging(route as Href);
  else (isOverTabs ? router.dismissTo : router.push)(route as Href);
}
