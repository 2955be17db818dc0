/*
 * Checks that a selected wallet is dropped only after a load that worked and found none.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { Network } from '@/config/network';
import { resetSqlite } from '@/platform/sqlite/sqlite.node';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { useAppStore } from '@/wallet/store/appStore';
import { useInitialWalletLoad } from './useInitialWalletLoad';

// In the first case the load fails, so hasNoWallet stays false and the selection survives. In the
// second it succeeds with an empty list, and the selection becomes undefined.
test.each([
  ['cannot be read', resetSqlite, false, 'wallet'],
  ['holds none', resetDatabase, true, undefined],
])('the selection when the database %s', async (_, prepare, hasNoWallet, selectedWalletId) => {
  await prepare();
  useAppStore.getState().setSelectedAccount('wallet', 'account', Network.ETHEREUM);
  const { result } = renderHook(useInitialWalletLoad);
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  expect(result.current.hasNoWallet).toBe(hasNoWallet);
  expect(useAppStore.getState().selectedWalletId).toBe(selectedWalletId);
});
