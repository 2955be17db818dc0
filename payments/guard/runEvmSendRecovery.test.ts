/*
 * Plays whole recovery runs against scripted ports, without a chain or a real clock. Each test
 * lists what discovery and the outcome checks answer in turn, and play feeds these lists to the
 * run one entry at a time. The run's result or error code is then checked, in some tests along
 * with the hashes that were sent for replacement and the time spent in pauses. The last test needs
 * timers instead, because a user who never decides causes no pause.
 */
import type { Hex } from 'viem';
import { Network } from '@/config/network';
import type { PendingEvmTransaction } from '@/wallet/stuck-payments/pendingTransaction';
import type { EvmRecoveryOutcome } from '@/wallet/stuck-payments/readRecoveryOutcome';
import type { EvmRecoveryQuote } from '@/wallet/stuck-payments/recoveryQuote';
import type { EvmRecoveryAttempt } from '@/wallet/stuck-payments/recoveryRecord';
import type { RecoveryAction } from '@/wallet/stuck-payments/recoveryTransaction';
import { runEvmSendRecovery } from './runEvmSendRecovery';
import type { SendRecoveryDiscovery, SendRecoveryPorts } from './sendRecoveryPorts';

const ADDRESS = '0x00000000000000000000000000000000000000aa';
/**
 * Not real hex: the hashes are only compared as strings here, and their readable names show up in
 * failed expectations.
 */
const hashOf = (name: string) => `0x${name}` as Hex;

const stuck = (nonce: number, change: Partial<PendingEvmTransaction> = {}) =>
  ({
    hash: hashOf(`stuck${nonce}`),
    nonce,
    to: '0xbb',
    value: 1n,
    input: '0x',
    candidateHashes: [hashOf(`stuck${nonce}`)],
    ...change,
  }) as PendingEvmTransaction;

/**
 * Hash, original hash and nonce follow from the same number, so an attempt for nonce 5 fits
 * stuck(5) and passes the run's check that it belongs to the quote.
 */
const attemptOf = (
  nonce: number,
  action: RecoveryAction,
  stage: EvmRecoveryAttempt['stage'] = 'submitted',
): EvmRecoveryAttempt => ({
  txHash: hashOf(`${action}${nonce}`),
  originalTxHash: hashOf(`stuck${nonce}`),
  nonce,
  action,
  stage,
  intentFingerprint: '',
  candidateHashes: [],
});

/**
 * By default the counts agree with the items: with stuck(5) and stuck(6) the latest nonce is 5 and
 * the pending one 5 + 2 = 7. The change is spread last, so a test can break that agreement on
 * purpose by giving its own pendingNonce.
 */
const found = (change: Partial<SendRecoveryDiscovery> = {}): SendRecoveryDiscovery => {
  const { items = [], latestNonce = 5 } = change;
  return {
    chainId: 56,
    address: ADDRESS,
    latestNonce,
    pendingNonce: latestNonce + items.length,
    items,
    poolAvailable: true,
    notFoundHashes: [],
    unsupportedHashes: [],
    conflictingNonces: [],
    incomplete: false,
    attempts: [],
    ...change,
  };
};

/** A chain that answers as scripted, and a user who goes on with `choice`. Time only passes in pauses. */
function play(script: {
  discoveries: SendRecoveryDiscovery[];
  outcomes?: EvmRecoveryOutcome[];
  choice?: RecoveryAction;
  decide?: SendRecoveryPorts['authorize'];
  signal?: AbortSignal;
}) {
  const { discoveries, outcomes = [], choice = 'cancel' } = script;
  const cancelled: string[] = [];
  let time = 0;
  // Reads the nonce back out of the hash: '0xstuck5' has seven characters before the number, so
  // slice(7) leaves '5'. It works only for hashes made by stuck.
  const quoteFor = (txHash: string, action: RecoveryAction) =>
    ({ txHash, action, nonce: Number(txHash.slice(7)) }) as EvmRecoveryQuote;
  const ports: SendRecoveryPorts = {
    // Once the script runs out the address looks clear with a count of 99. A run that has
    // cancelled what it saw then resolves, while a seen nonce without a known cancel would fail
    // it.
    discover: async () => discoveries.shift() ?? found({ latestNonce: 99 }),
    quote: async (_scope, txHash, action) => quoteFor(txHash, action),
    authorize:
      script.decide ??
      (async ({ txHash }) => ({
        quote: quoteFor(txHash, choice),
        authentication: { kind: 'biometrics' },
      })),
    submit: async (_scope, { txHash, nonce, action }) => {
      // Noted for an acceleration too, so an empty list means that nothing at all was submitted.
      cancelled.push(txHash);
      return attemptOf(nonce, action);
    },
    // Without a scripted outcome a replacement stays pending, and the run goes on pausing until
    // its time limit.
    outcome: async () => outcomes.shift() ?? 'pending',
    now: () => time,
    pause: async (milliseconds) => {
      time += milliseconds;
    },
  };
  const scope = {
    walletId: 'w',
    accountId: 'a',
    address: ADDRESS,
    network: Network.BSC,
    requireCurrent: () => {},
  };
  const run = runEvmSendRecovery(scope, ports, script.signal);
  return { run, cancelled, pausedFor: () => time };
}

test('cancels what is stuck, one after the other, and waits for a node whose count lags', async () => {
  const { run, cancelled, pausedFor } = play({
    discoveries: [
      found({ items: [stuck(5), stuck(6)] }),
      // The block with the cancel is there, the count is not.
      found({ items: [stuck(5), stuck(6)] }),
      found({ latestNonce: 6, items: [stuck(6)] }),
      found({ latestNonce: 7 }),
    ],
    outcomes: ['pending', 'cancelled', 'cancelled'],
  });
  await run;
  expect(cancelled).toEqual([hashOf('stuck5'), hashOf('stuck6')]);
  // Two pauses of 5 seconds: one after the first 'pending', one because the second discovery still
  // counts 5 although nonce 5 is settled. That second discovery must not lead to another cancel of
  // stuck5.
  expect(pausedFor()).toBe(10_000);
});

test.each<[string, Partial<SendRecoveryDiscovery>]>([
  ['RECOVERY_DISCOVERY_INCOMPLETE', { incomplete: true }],
  ['RECOVERY_DISCOVERY_INCOMPLETE', { notFoundHashes: [hashOf('1')] }],
  ['RECOVERY_TYPE_UNSUPPORTED', { unsupportedHashes: [hashOf('1')] }],
  ['RECOVERY_TRANSACTION_CONFLICT', { conflictingNonces: [5] }],
  ['RECOVERY_TRANSACTION_CONFLICT', { items: [stuck(5), stuck(5)], pendingNonce: 6 }],
  ['RECOVERY_TRANSACTION_CONFLICT', { items: [stuck(5, { to: ADDRESS, value: 0n })] }],
  ['RECOVERY_NONCE_GAP', { pendingNonce: 6 }],
  ['RECOVERY_NONCE_GAP', { pendingNonce: 4 }],
  ['RECOVERY_NONCE_GAP', { items: [stuck(6)], pendingNonce: 5 }],
  ['RECOVERY_NONCE_GAP', { items: [stuck(5), stuck(7)], pendingNonce: 6 }],
  ['RECOVERY_NONCE_GAP', { items: [stuck(5)], pendingNonce: 7 }],
])('ends with %s when the counts and the finds disagree (%#)', async (code, change) => {
  // The latest nonce is 5 in all these cases and no attempts are known, so the run gets as far as
  // firstPending, which refuses before a quote is asked for. With a pendingNonce of 7, for
  // example, nonces 5 and 6 should both be found, but only 5 is.
  await expect(play({ discoveries: [found(change)] }).run).rejects.toThrow(code);
});

test.each<[string, RecoveryAction, EvmRecoveryOutcome]>([
  ['RECOVERY_ORIGINAL_CONFIRMED', 'accelerate', 'accelerated'],
  ['RECOVERY_ORIGINAL_CONFIRMED', 'cancel', 'original_confirmed'],
  ['RECOVERY_TRANSACTION_CHANGED', 'accelerate', 'cancelled'],
  ['RECOVERY_PREVIOUS_FAILED', 'cancel', 'failed'],
  ['RECOVERY_WINNER_UNKNOWN', 'cancel', 'replaced_unknown'],
  ['RECOVERY_WAIT_TIMEOUT', 'cancel', 'pending'],
])('holds the new send back (%s) after %s ended as %s', async (code, choice, outcome) => {
  // Only a cancel that ended as 'cancelled' lets the run go on, so an acceleration fails whichever
  // side wins. In the last case no other outcome follows, and pauses of 5 seconds use up the two
  // minutes, 24 of them making 120 seconds.
  const discoveries = [found({ items: [stuck(5)] })];
  await expect(play({ discoveries, outcomes: [outcome], choice }).run).rejects.toThrow(code);
});

test('an earlier replacement is waited for first, unless it was never sent', async () => {
  // The attempt has the same nonce as the latest count, 5, so it is still open and judged
  // strictly.
  const known = (stage: EvmRecoveryAttempt['stage']) =>
    found({ items: [stuck(5)], attempts: [attemptOf(5, 'cancel', stage)] });
  // 'unknown' may have reached a node, so it is polled: pending, a pause, then cancelled. The next
  // pass finds the address clear, and no second replacement goes out.
  const sent = play({ discoveries: [known('unknown')], outcomes: ['pending', 'cancelled'] });
  await sent.run;
  expect(sent.cancelled).toEqual([]);
  // A replacement that was signed but not marked as sent is not waited for, since nothing shows
  // that it will ever be mined.
  await expect(play({ discoveries: [known('signed')] }).run).rejects.toThrow(
    'RECOVERY_BROADCAST_UNKNOWN',
  );
});

test('a decision for another transaction is refused', async () => {
  const { run, cancelled } = play({
    discoveries: [found({ items: [stuck(5)] })],
    // The answer names stuck6 while stuck5 was offered. The run must notice this before it
    // submits, hence the empty list below.
    decide: async () => ({
      quote: { txHash: hashOf('stuck6'), nonce: 6, action: 'cancel' } as EvmRecoveryQuote,
      authentication: { kind: 'biometrics' },
    }),
  });
  await expect(run).rejects.toThrow('RECOVERY_TRANSACTION_CHANGED');
  expect(cancelled).toEqual([]);
});

test('a run ends at once when it is cancelled, and after two minutes of thinking', async () => {
  const open = {
    discoveries: [found({ items: [stuck(5)] })],
    // A user who never answers: only the signal or the time limit can end this wait.
    decide: () => new Promise<never>(() => {}),
  };
  const abort = new AbortController();
  const { run } = play({ ...open, signal: abort.signal });
  // Aborts in a later task, when the run has already started, and not before its first step.
  setTimeout(() => abort.abort());
  await expect(run).rejects.toThrow('RECOVERY_AUTH_CANCELLED');

  jest.useFakeTimers();
  // The list of discoveries is made anew because the first run has emptied the shared one. The
  // expectation is attached before the timers advance, so the rejection has a handler when it
  // comes.
  const thinking = expect(
    play({ ...open, discoveries: [found({ items: [stuck(5)] })] }).run,
  ).rejects.toThrow('RECOVERY_WAIT_TIMEOUT');
  await jest.advanceTimersByTimeAsync(120_000);
  await thinking;
  // The run has to clear its own timer when it ends, or each send would leave one behind.
  expect(jest.getTimerCount()).toBe(0);
  jest.useRealTimers();
});
