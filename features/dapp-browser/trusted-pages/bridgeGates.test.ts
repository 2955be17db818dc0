/*
 * Checks two decisions that depend on a page's address: what the page may ask of the bridge, and
 * on which network it pays out. `isAllowed` turns the gate's exception into a boolean, so that the
 * tables can list plain outcomes.
 */
import { Network } from '@/config/network';
import {
  authorizeMarudoBridgeRequest,
  type MarudoCapability,
} from './authorizeMarudoBridgeRequest';
import { resolveMarudoWalletNetwork } from './resolveMarudoWalletNetwork';

const SITE = 'https://marudo.example';

/**
 * The default sender is a bare origin; its path is "/", which counts as the mining page, so
 * `currentUrl` decides the outcome.
 */
function isAllowed(capability: MarudoCapability, currentUrl: string, sourceUrl = SITE) {
  try {
    authorizeMarudoBridgeRequest({ trusted: true, currentUrl, sourceUrl, capability });
    return true;
  } catch (error) {
    // Any other error fails the test instead of passing for a refusal.
    expect(error).toMatchObject({ code: 4100 });
    return false;
  }
}

// Queries don't count, but paths must match exactly: "/marudo/tasks/1" and "/marudo/" get nothing.
test.each<[string, MarudoCapability[]]>([
  ['/', ['mining', 'profile', 'qr-image']],
  ['/marudo?tab=1', ['mining', 'profile', 'qr-image']],
  ['/marudo/invites', ['profile', 'qr-image']],
  ['/records', ['profile']],
  ['/marudo/tasks', ['profile']],
  ['/marudo/tasks/1', []],
  ['/marudo/', []],
])('the page %s may do %j', (path, allowed) => {
  const capabilities: MarudoCapability[] = ['mining', 'profile', 'qr-image'];
  expect(capabilities.filter((capability) => isAllowed(capability, SITE + path))).toEqual(allowed);
});

// An undefined sender becomes the page's own origin, so that row is refused for the site itself
// and not for a mismatch.
test.each([
  ['another sender', `${SITE}/marudo`, 'https://activity.zanthorel.example'],
  ['an unknown sender', `${SITE}/marudo`, ''],
  ['another of the maker’s sites', 'https://activity.zanthorel.example/', undefined],
  ['a port', `${SITE}:8443/marudo`, `${SITE}:8443`],
  ['a user name', 'https://user@marudo.example/marudo', SITE],
  ['plain http', 'http://marudo.example/marudo', 'http://marudo.example'],
])('mining is refused to %s', (_, currentUrl, sourceUrl = new URL(currentUrl).origin) => {
  expect(isAllowed('mining', currentUrl, sourceUrl)).toBe(false);
});

test.each([
  [`${SITE}/marudo`, Network.PI],
  ['https://activity.zanthorel.example/', Network.PI],
  ['https://test.marudo.example/marudo', Network.PI_TESTNET],
  ['https://activity.test.zanthorel.example/', Network.PI_TESTNET],
  ['https://dapp.example/', null],
  [`${SITE}:8443/`, null],
  ['marudo', null],
])('%s pays out on %s', (url, network) => {
  expect(resolveMarudoWalletNetwork(url)).toBe(network);
});
