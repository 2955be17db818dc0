/*
 * Checks which app versions may use messaging, and that a demand from the service shuts it off.
 * The demand is kept in the module and nothing resets it, so the order of steps in the last test
 * matters.
 */
import {
  recordNativeImUpgradeError,
  requiresNativeImUpgrade,
  subscribeNativeImUpgrade,
  supportsProductionSelfHostedIm,
} from './upgradeGate';

// "2.10.0" shows that the parts are compared as numbers. Twenty nines match the pattern but exceed
// the safe integers, so they are refused.
test.each([
  ['2.5.1', true],
  ['2.10.0', true],
  ['3.0.0', true],
  ['2.5.0', false],
  ['1.9.9', false],
  ['2.6', false],
  ['2.6.0.1', false],
  ['2.6.0-beta', false],
  ['02.6.0', false],
  [`3.0.${'9'.repeat(20)}`, false],
  [null, false],
])('version %s can message: %s', (version, isSupported) => {
  expect(supportsProductionSelfHostedIm(version)).toBe(isSupported);
});

test('the service takes messaging out of service for the rest of the run', () => {
  const listener = jest.fn();
  subscribeNativeImUpgrade(listener);
  // The underscore before SOON continues the word, so the pattern finds no boundary there. The
  // second has the right text but isn't an Error.
  const near = [new Error('SOCIAL_APP_UPGRADE_REQUIRED_SOON'), 'SOCIAL_APP_UPGRADE_REQUIRED'];
  expect(near.map(recordNativeImUpgradeError)).toEqual([false, false]);
  // Must come before the real demand, after which this stays true.
  expect(requiresNativeImUpgrade()).toBe(false);

  expect(recordNativeImUpgradeError(new Error('Sorry: SOCIAL_APP_UPGRADE_REQUIRED.'))).toBe(true);
  expect(requiresNativeImUpgrade()).toBe(true);
  expect(listener).toHaveBeenCalledTimes(1);
});
