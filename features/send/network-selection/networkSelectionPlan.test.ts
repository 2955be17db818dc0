/*
 * Checks where a choice of network leads and which network is shown as chosen, as plain functions
 * without a screen.
 */
import { Network } from '@/config/network';
import { resolveNetworkSelectionPlan, resolveSafeSelectedNetwork } from './networkSelectionPlan';

// A refusal takes both a next screen and the demand for one network. Targets outside the app count
// as none, even "//evil.example", which starts with a slash like a path but names another host.
test.each([
  [{}, { kind: 'back' }],
  [{ selectedNetwork: Network.BSC }, { kind: 'back' }],
  [{ next: '/receive' }, { kind: 'replace', href: '/receive' }],
  [{ next: '/receive', shouldSelectNetwork: 'true' }, { kind: 'refuse' }],
  [{ shouldSelectNetwork: 'true' }, { kind: 'back' }],
  [
    { selectedNetwork: Network.BSC, next: '/receive', shouldSelectNetwork: 'true' },
    { kind: 'replace', href: '/receive' },
  ],
  [{ next: 'https://evil.example' }, { kind: 'back' }],
  [{ next: '//evil.example' }, { kind: 'back' }],
])('a choice of %j', (request, plan) => {
  expect(resolveNetworkSelectionPlan(request)).toEqual(plan);
});

test('a network that was switched off shows as the default one', () => {
  expect(resolveSafeSelectedNetwork(undefined)).toBeUndefined();
  expect(resolveSafeSelectedNetwork(Network.TRON)).toBe(Network.TRON);
  // BTC isn't among the enabled networks, so the default takes its place.
  expect(resolveSafeSelectedNetwork(Network.BTC)).toBe(Network.BSC);
});
