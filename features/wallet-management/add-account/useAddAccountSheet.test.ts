/*
 * Runs the add-account hook against a real test database and wallets created for each case, with
 * only the router mocked. The cases cover the credential check, a double press, refused biometrics
 * and closing while a check is under way. Each starts from an empty database and a reset device
 * owner.
 */
import { act, renderHook } from '@testing-library/react-native';
import { WalletType } from '@/config/network';
import { resetDeviceOwner, setDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { createWalletV2, type WalletProtection } from '@/wallet/vault/createWalletV2';
import { useAddAccountSheet } from './useAddAccountSheet';

const mockPush = jest.fn();
// Jest lifts this call above the imports and lets the factory name outer variables only if they
// begin with "mock". `mockPush` is read when `useRouter` runs, by which time it has its value.
jest.mock('expo-router', () => ({ useRouter: () => ({ push: mockPush }) }));

beforeEach(async () => {
  mockPush.mockClear();
  resetDeviceOwner();
  await resetDatabase();
});

async function openSheet(security: WalletProtection) {
  const { id } = await createWalletV2({
    name: 'HD',
    walletType: WalletType.HD,
    ecosystem: 'evm',
    mnemonicWords: 'test test test test test test test test test test test junk'.split(' '),
    security,
  });
  // A new wallet already has its first account at index 0, so the sheet is opened for index 1.
  const { result } = renderHook(useAddAccountSheet);
  return { id, sheet: result, open: () => result.current.open(id, 1) };
}

const listNames = async () => (await loadWalletCache()).accounts.map(({ name }) => name);

test('two quick presses add one account; a wrong passcode adds none', async () => {
  const { sheet, open } = await openSheet({ type: 'pin', pin: '123456' });
  await act(open);
  await act(() => sheet.current.confirm('000000'));
  expect(sheet.current).toMatchObject({ isOpen: true, request: { mode: 'credential' } });
  expect(await listNames()).toHaveLength(1);

  // Both presses use the `confirm` of one render, so neither can learn of the other through new
  // state. The hook has to stop the second by other means, or a third account would appear.
  const { confirm } = sheet.current;
  await act(() => Promise.all([confirm('123456'), confirm('123456')]));
  expect(sheet.current.isOpen).toBe(false);
  expect(await listNames()).toEqual(['Account 1', 'Account 2']);
});

test('without a passcode, refused biometrics lead to setting one', async () => {
  const { id, sheet, open } = await openSheet({ type: 'biometrics' });
  await act(open);
  expect(sheet.current.request?.mode).toBe('biometrics');
  // Set after opening, so that only the confirmation is refused. The credential is '' because a
  // wallet in this mode has no passcode to type.
  setDeviceOwner({ answer: 'cancelled' });
  await act(() => sheet.current.confirm(''));
  expect(sheet.current.isOpen).toBe(false);
  expect(mockPush).toHaveBeenCalledWith({
    pathname: '/config/change-password',
    params: { walletId: id },
  });
});

test('a sheet that was closed during the check stays closed', async () => {
  const { sheet, open } = await openSheet({ type: 'pin', pin: '123456' });
  await act(async () => {
    // The promise is left pending on purpose so that `close` comes in between. When the check then
    // ends, it must neither reopen the sheet nor change the mode, which stays 'checking'.
    const opening = open();
    sheet.current.close();
    await opening;
  });
  expect(sheet.current).toMatchObject({ isOpen: false, request: { mode: 'checking' } });
});
