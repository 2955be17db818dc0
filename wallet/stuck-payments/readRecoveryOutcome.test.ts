/*
 * Checks which outcome or error a nonce gives as its transactions wait, get replaced or are mined
 * on a test chain. The read helper changes single fields of one shared attempt, whose two hashes
 * are unknown to the chain unless a test sets them. That attempt expects nonce 0, the first
 * payment of a newly started world.
 */
import type { Hex } from 'viem';
import { setHttpHandler } from '@/platform/http/http.node';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import { readRecoveryOutcome } from './readRecoveryOutcome';
import { recoveryIntentFingerprint } from './recoveryTransaction';
import { GWEI, type StuckPayments, startStuckPayments } from './testing/stuckPayments';

let world: StuckPayments;

beforeEach(async () => {
  world = await startStuckPayments();
});

const GONE: Hex = `0x${'ab'.repeat(32)}`;
const gasPrice = 9n * GWEI;
const CANCEL = { to: SENDER.address as Hex, value: 0n, gas: 21_000n, gasPrice };
/**
 * Has to match what world.pay() sends by default: when the original can't be read, the winner is
 * compared with this.
 */
const INTENT = recoveryIntentFingerprint({ to: RECIPIENT, value: 1n, input: '0x' });
const attempt = {
  txHash: GONE,
  originalTxHash: GONE,
  nonce: 0,
  action: 'accelerate' as const,
  intentFingerprint: INTENT,
};
const read = (change: Partial<Parameters<typeof readRecoveryOutcome>[1]>) =>
  readRecoveryOutcome(world.scope, { ...attempt, ...change });

test('follows a nonce until one of its transactions is mined', async () => {
  const originalTxHash = await world.pay();
  expect(await read({ originalTxHash })).toBe('pending');
  // Same nonce at a higher price, so it takes the place of the first payment.
  const txHash = await world.pay({ gasPrice });
  expect(await read({ txHash, originalTxHash })).toBe('pending');
  await world.mine();
  expect(await read({ txHash, originalTxHash })).toBe('accelerated');
  // Roles swapped: the mined hash is now the original, and the replacement is unknown.
  expect(await read({ originalTxHash: txHash })).toBe('original_confirmed');
  expect(await read({ candidateHashes: [GONE, txHash] })).toBe('original_confirmed');
  // No known hash was mined, yet the count of 1 is above nonce 0, so something else used it.
  expect(await read({})).toBe('replaced_unknown');
  // The mined replacement pays the recipient, so it can't pass for a cancel.
  await expect(read({ txHash, action: 'cancel' })).rejects.toThrow('RECOVERY_WINNER_MISMATCH');
  await expect(read({ txHash, nonce: 1 })).rejects.toThrow('RECOVERY_WINNER_MISMATCH');
  // With the original unknown and no fingerprint, there is nothing that the winner could match.
  await expect(read({ txHash, intentFingerprint: undefined })).rejects.toThrow(
    'RECOVERY_WINNER_MISMATCH',
  );
});

test('knows a cancel by its shape, whoever sent it', async () => {
  const txHash = await world.pay(CANCEL);
  await world.mine();
  expect(await read({ txHash, action: 'cancel' })).toBe('cancelled');
  expect(await read({ originalTxHash: txHash })).toBe('cancelled');
  const next = await world.pay();
  await world.mine();
  // Both hashes are mined, which cannot happen for one nonce, so no winner is named.
  expect(await read({ txHash, originalTxHash: next })).toBe('replaced_unknown');
});

test('a winner that reverted has failed', async () => {
  // The first byte of this code is an invalid operation.
  const txHash = await world.pay({ to: null, data: '0xfe', value: 0n, gas: 100_000n });
  await world.mine();
  // The status is looked at before the intent. Otherwise this contract creation would end as a
  // mismatch.
  expect(await read({ txHash })).toBe('failed');
});

test('a block that comes between the reads is no win of a stranger', async () => {
  const txHash = await world.pay();
  setHttpHandler(async (url, init) => {
    const response = await world.handle(url, init);
    // Mines after the receipt answer was made, so that answer is already out of date when it
    // arrives.
    if (String(init.body).includes('eth_getTransactionReceipt')) await world.mine();
    return response;
  });
  // The nonce count was read before that block, so it still says 0 and the nonce seems to wait.
  expect(await read({ txHash })).toBe('pending');
  expect(await read({ txHash })).toBe('accelerated');
});
