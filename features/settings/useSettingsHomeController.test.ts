/*
 * Checks how the settings open legal pages, with a clock that the test moves by hand and a record
 * of the addresses opened. One test covers the throttle, the other the message shown when an
 * address can't be opened.
 */
import { act, renderHook } from '@testing-library/react-native';
import { advanceClock } from '@/platform/clock/clock.node';
import {
  openedAddresses,
  refuseAddresses,
  resetOpenAddress,
} from '@/platform/open-address/openAddress.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { getToasts } from '@/ui/toast/toasts';
import { useSettingsHomeController } from './useSettingsHomeController';

beforeAll(initI18n);
beforeEach(resetOpenAddress);

test('two quick taps open the terms once', async () => {
  const { result } = renderHook(useSettingsHomeController);
  const tapAfter = async (milliseconds: number) => {
    advanceClock(milliseconds);
    await act(async () => result.current.openTerms());
  };
  await tapAfter(0);
  await tapAfter(300);
  expect(openedAddresses).toEqual([
    'https://www.zanthorel.example/zant-docs/terms-of-service.html',
  ]);
  // Now 600 ms have passed since the first tap, so the page opens again. The ignored tap at 300 ms
  // didn't start the wait anew.
  await tapAfter(300);
  expect(openedAddresses).toHaveLength(2);
});

test('a phone without a browser says so', async () => {
  refuseAddresses(true);
  const { result } = renderHook(useSettingsHomeController);
  await act(async () => result.current.openPrivacy());
  expect(getToasts()).toMatchObject([{ title: t('common.cannotOpenDesc'), action: 'error' }]);
});
