/*
 * Leads the user from a trusted page to a screen of the app, to another dapp, or to an address
 * inside or outside the web view. Handlers that take parameters check them before they navigate.
 * Bad input ends differently in each: `openUrl` ignores it, `openDapp` throws, and `routeTo` has
 * the host show an alert.
 */
import { router } from 'expo-router';
import { devWarn } from '@/api/log/developmentLog';
import { openMessaging } from '@/frame/openMessaging';
import { openAddress } from '@/platform/open-address/openAddress';
import { goHome } from '@/ui/navigation/goHome';
import { normalizeBrowserUrl } from '../../normalizeBrowserUrl';
import { resolveDappOrigin } from '../../rules/dappOrigin';
import { createBridgeError } from '../../scripts/bridgeError';
import { literal, pageScript } from '../../scripts/pageScript';
import type { PageCall, TrustedPageMethods } from '../trustedPageMethod';

const INVITATION_ROUTE = '/im/social/invitation';
/** Pages may also ask for "/activity", "/trade" and "/profile", once these exist. */
const ROUTES = ['/home', '/config', '/config/messages', INVITATION_ROUTE, '/ucard'];

const IN_PAGE = 1;
const OUTSIDE = 2;

/** Ways out of the page. */
export const appMethods: TrustedPageMethods = {
  openMarudoDeviceRecovery: { capability: 'mining', run: openDeviceRecovery },
  openUrl: { run: openUrl },
  openDapp: { run: openDapp },
  routeTo: { run: routeTo },
};

function openDeviceRecovery({ scope }: PageCall) {
  if (!scope.address) throw createBridgeError('MARUDO_MINING_SCOPE_CHANGED', 4100);
  router.push('/config/security-account');
  return { opened: true };
}

function openUrl({ params: { url, type }, sender, host }: PageCall): void {
  if (typeof url !== 'string') return;
  // A type other than 1 or 2 does nothing, and the page isn't told.
  if (type === IN_PAGE) {
    const origin = resolveDappOrigin(sender) ?? '';
    host.webviewRef.current?.injectJavaScript(
      pageScript(`window.location.href = ${literal(url)};`, { origin }),
    );
  }
  // Not awaited, so a failure to open ends in a development warning and doesn't reach the page.
  if (type === OUTSIDE) openAddress(url).catch(() => devWarn('No app opens the address of a page'));
}

function openDapp({ params: { url } }: PageCall): boolean {
  const isWebAddress = typeof url === 'string' && /^https?:\/\//i.test(url);
  const address = isWebAddress ? normalizeBrowserUrl(url) : null;
  if (!address) throw createBridgeError('Invalid DApp URL', -32602);
  // Encoding keeps a "?" or "&" of the address inside this one parameter.
  router.push(`/dapp-browser?url=${encodeURIComponent(address)}`);
  return true;
}

function routeTo({ params: { path }, host }: PageCall): true | undefined {
  // Matched as a whole string, so "/home?tab=1" is refused although "/home" is listed.
  if (typeof path !== 'string' || !ROUTES.includes(path)) {
    host.setInvalidRouteAlert(typeof path === 'string' ? path : '');
    return undefined;
  }
  if (path === '/home') goHome();
  else if (path === INVITATION_ROUTE) openMessaging(path);
  else router.push(path);
  return true;
}
