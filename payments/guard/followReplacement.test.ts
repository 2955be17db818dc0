/*
 * Checks that the follow-up of a replacement outlives the call that sent it. The mocked swap
 * settlement first answers false, then fails, then answers true, so the loop has to survive both
 * an open swap and an error.
 */
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { quoteEvmRecovery } from '@/wallet/stuck-payments/quoteEvmRecovery';
import { PIN, startStuckPayments } from '@/wallet/stuck-payments/testing/stuckPayments';
import { submitReplacement } from './followReplacement';
import { settleEndedSwap } from './openSwaps';

// Otherwise the two retries would each wait the real ten seconds.
jest.mock('@/platform/clock/delay', () => ({ delay: async () => undefined }));
jest.mock('./openSwaps', () => ({ settleEndedSwap: jest.fn() }));

test('a swap that was replaced is followed to its end, though the page is left at once', async () => {
  const ended = new Promise<void>((resolve) => {
    jest
      .mocked(settleEndedSwap)
      .mockResolvedValueOnce(false)
      .mockRejectedValueOnce(new TypeError('Network request failed'))
      .mockImplementationOnce(async () => {
        resolve();
        return true;
      });
  });
  const { scope, pay } = await startStuckPayments();
  const quote = await quoteEvmRecovery(scope, await pay(), 'cancel');
  await withEvmSendLock(scope, (turn) =>
    submitReplacement({ scope, quote, authentication: PIN, turn }),
  );
  // The submit call returns without waiting for the follow-up, so the count is settled only from
  // here on.
  await ended;
  expect(settleEndedSwap).toHaveBeenCalledTimes(3);
});
