/*
 * Drives the hook with a mocked unread source whose answers the test releases by hand, in whatever
 * order it needs.
 */
import { act, renderHook } from '@testing-library/react-native';
import { updateWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import {
  getBackgroundUnreadForWallet,
  subscribeBackgroundUnreadTotal,
} from '@/im/session/unread/backgroundUnread';
import { useBackgroundUnreadTotal } from './useBackgroundUnreadTotal';

jest.mock('@/im/session/unread/backgroundUnread');

const signIn = (accountId: string | null) =>
  act(() =>
    updateWalletCoreSessionScope({
      accountId,
      deviceId: '1',
      sessionId: '1',
      terminalStatus: null,
    }),
  );

test('shows the newest count of the account and address in force, never another', async () => {
  // The effect subscribes again for each account, so this ends up holding the listener of the
  // newest one.
  let reportWrite = (_accountId: string) => {};
  jest.mocked(subscribeBackgroundUnreadTotal).mockImplementation((listener) => {
    reportWrite = listener;
    return () => {};
  });
  const answers: ((count: number) => void)[] = [];
  jest
    .mocked(getBackgroundUnreadForWallet)
    .mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
  const answer = (read: number, count: number) => act(async () => answers[read]?.(count));

  const { result } = renderHook(() => useBackgroundUnreadTotal('0xA'));
  expect(result.current).toBe(0);
  signIn('1');
  act(() => reportWrite('2'));
  act(() => reportWrite('1'));
  // Signing in starts read 0 and the report for account 1 starts read 1; the report for account 2
  // starts none.
  expect(answers).toHaveLength(2);
  await answer(1, 7);
  // Read 0 answers last, but it is no longer the newest, so its 3 is dropped.
  await answer(0, 3);
  expect(result.current).toBe(7);

  act(() => reportWrite('1'));
  signIn('2');
  // Read 2 was for account 1, and signing in as account 2 has outdated it.
  await answer(2, 9);
  expect(result.current).toBe(0);
  await answer(3, 4);
  expect(result.current).toBe(4);
});
