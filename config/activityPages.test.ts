/*
 * Checks which addresses count as the maker's own, and the mining page's address in production.
 */
import { getMarudoMiningUrl, isTrustedActivityOrigin } from './activityPages';

// Subdomains and ports pass, but plain http, lookalike names, the blocked development host and
// addresses without a scheme don't.
test.each([
  ['https://zanthorel.example', true],
  ['https://a.b.zanthorel.example:8443/page', true],
  ['https://marudo.example/trade', true],
  ['http://activity.zanthorel.example', false],
  ['https://notzanthorel.example', false],
  ['https://zanthorel.example.evil.example', false],
  ['https://marudo.dev.zanthorel.example', false],
  ['zanthorel.example', false],
])('%s is trusted: %s', (address, isTrusted) => {
  expect(isTrustedActivityOrigin(address)).toBe(isTrusted);
});

test('the mining page is on the production host', () => {
  expect(getMarudoMiningUrl()).toBe('https://marudo.example/marudo');
});
