/*
 * Gathers the actions of the settings menus: most push a route of the app, and two open a legal
 * page on the web. The web pages go through a throttle of 600 ms, because they leave the settings
 * page in place, where a second tap could land. Terms and privacy each have a throttle call of
 * their own.
 */
import { router } from 'expo-router';
import { PRODUCT_WEB_ORIGIN } from '@/config/deployment';
import { openWebPage } from './kit/openWebPage';
import { useThrottledCallback } from './kit/useThrottledCallback';

/** Between two runs of an action that leaves the page where it is. */
const SETTINGS_NON_NAV_INTERVAL_MS = 600;

/** Where the menus of the settings lead. */
export function useSettingsHomeController() {
  // The name becomes the file in the address: 'privacy-policy' gives a path ending in
  // /zant-docs/privacy-policy.html.
  const openLegalPage = (name: string) =>
    openWebPage(`${PRODUCT_WEB_ORIGIN}/zant-docs/${name}.html`);
  return {
    goToThemeMode: () => router.push('/config/theme-mode'),
    goToDisplay: () => router.push('/config/display'),
    goToSecurityCenter: () => router.push('/config/security'),
    goToWalletManagement: () => router.push('/config/wallet-management'),
    goToUsage: () => router.push('/config/usage'),
    goToMessages: () => router.push('/config/messages'),
    goToNetworkManagement: () => router.push('/config/network-management'),
    goToAbout: () => router.push('/config/about'),
    goToDeveloper: () => router.push('/config/developer'),
    openTerms: useThrottledCallback(
      () => void openLegalPage('terms-of-service'),
      SETTINGS_NON_NAV_INTERVAL_MS,
    ),
    openPrivacy: useThrottledCallback(
      () => void openLegalPage('privacy-policy'),
      SETTINGS_NON_NAV_INTERVAL_MS,
    ),
  };
}
