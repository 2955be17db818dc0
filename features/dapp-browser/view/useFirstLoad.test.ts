/*
 * Checks that useFirstLoad holds a trusted page back until a wallet is selected and then readies a
 * script with the active address, while a page without a bridge origin is ready from the start.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { WalletRow } from '@/wallet/db/schema';
import { useFirstLoad } from './useFirstLoad';

type Wallet = Parameters<typeof useFirstLoad>[1];

const BEFORE_WALLETS: Wallet = { activeAddress: '' };
const LOADED: Wallet = { activeAddress: '0xa', selectedWallet: {} as WalletRow };

test('a trusted page waits until the app knows its wallets', async () => {
  const { result, rerender } = renderHook(
    (wallet: Wallet) => useFirstLoad('https://marudo.example', wallet),
    { initialProps: BEFORE_WALLETS },
  );
  // Lets pending promises settle, so that false below means still waiting and not merely too
  // early.
  await act(async () => {});
  expect(result.current.isReady).toBe(false);

  await act(async () => rerender(LOADED));
  expect(result.current.isReady).toBe(true);
  expect(result.current.script).toContain('0xa');
});

test('other pages wait for nothing', () => {
  const { result } = renderHook(() => useFirstLoad(null, BEFORE_WALLETS));
  expect(result.current).toMatchObject({ isReady: true, script: '' });
});
