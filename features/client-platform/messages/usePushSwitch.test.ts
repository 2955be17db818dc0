/*
 * Drives usePushSwitch through a rendered hook, with the selected account mocked, and with the
 * local setting, the system's permission and the backend's answers chosen by the tests. open()
 * waits for the first reading to end, and press() waits for the work it starts, so the
 * expectations look at a settled state.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { refusal, startBackend, success } from '@/api/wallet-core/testing/backend';
import { setPushEnabledLocally } from '@/im/session/alerts/notificationAccess';
import { notificationPermission } from '@/platform/notifications/notifications.node';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { usePushSwitch } from './usePushSwitch';

jest.mock('@/wallet/session/useSelectedAccount');

const TOKEN = '/wallet-app/v1/push-token';

let backend: ReturnType<typeof startBackend>;
beforeEach(() => {
  backend = startBackend();
  const selectedAccount = accountRow('w', 'a', { address: `0x${'ab'.repeat(20)}` });
  const selection = { selectedWallet: walletRow('w'), selectedAccount, selectedAccountIds: ['a'] };
  jest.mocked(useSelectedAccount).mockReturnValue(selection);
});

async function open() {
  const { result } = renderHook(usePushSwitch);
  const settle = () => waitFor(() => expect(result.current.isBusy).toBe(false));
  // The hook starts with isBusy false, so waiting for that alone could end before the first
  // reading has shown anything. The empty act lets pending promises go on first.
  await act(async () => {});
  await settle();
  const press = async (action: 'toggle' | 'retry') => {
    // The action is taken from result.current at each press: a callback of an earlier render would
    // still see the old isOn and isBusy.
    await act(async () => result.current[action]());
    await settle();
  };
  return { result, press };
}

test('a system that refuses for good leads to its settings', async () => {
  setPushEnabledLocally(false);
  notificationPermission.set({ status: 'denied', canAskAgain: false });
  const { result, press } = await open();
  await press('toggle');
  expect(result.current).toMatchObject({ isOn: false, isRefusedBySystem: true });
});

test('pushes that the server knows nothing of are on, and can be tried again', async () => {
  setPushEnabledLocally(true);
  notificationPermission.set({ status: 'granted', canAskAgain: true });
  backend.on(TOKEN, () => refusal(1));
  const { result, press } = await open();
  expect(result.current).toMatchObject({ isOn: true, isRegistrationUnavailable: true });
  // From here the backend accepts the token, so retry clears the warning and leaves the switch on.
  backend.on(TOKEN, () => success());
  await press('retry');
  expect(result.current).toMatchObject({ isOn: true, isRegistrationUnavailable: false });
  await press('toggle');
  expect(result.current).toMatchObject({ isOn: false, isRegistrationUnavailable: false });
});
