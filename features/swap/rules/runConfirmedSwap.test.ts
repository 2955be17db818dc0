/*
 * Runs the confirmed swap against a small in-memory chain and checks both the result and what left
 * the wallet. The chain's clock, nonce, allowance and list of sent steps sit in one mutable object
 * that the ports read on each call, so a test can change them before or during a run. The cases go
 * from the plain order of approval and swap, through changes that must stop a run, to the renewal
 * of terms that run out. The last table covers which failure codes may leave the swap.
 */
import type { Hex } from 'viem';
import { SWAP_NATIVE_ADDRESS } from '../service/swapRecords';
import { publicSwapError } from './publicSwapError';
import { type ConfirmedSwapPorts, runConfirmedSwap } from './runConfirmedSwap';
import { SwapExpiredBeforeSigning } from './SwapExpiredBeforeSigning';
import type { SwapTerms } from './swapTerms';

const address = (digit: string): Hex => `0x${digit.repeat(40)}`;
const hash = (digit: string): Hex => `0x${digit.repeat(64)}`;

const TERMS: SwapTerms = {
  chainId: 56,
  wallet: address('1'),
  recipient: address('1'),
  source: address('2'),
  destination: address('3'),
  spender: address('4'),
  router: address('4'),
  amount: 100n,
  minimum: 50n,
  feeLimit: 10n,
  partnerFee: null,
  expiresAt: 60_000,
  approvalRequired: true,
  approvalFeeLimit: 5n,
  fingerprint: hash('a'),
};
/**
 * With an allowance in place the approval's fee limit has to be 0, or the terms count as invalid.
 */
const WITH_ALLOWANCE: SwapTerms = { ...TERMS, approvalRequired: false, approvalFeeLimit: 0n };

/** A chain that approves and swaps at once. `sent` lists what left the wallet. */
function createRoute(terms: SwapTerms, changes: Partial<ConfirmedSwapPorts> = {}) {
  // The allowance starts at what the terms expect: none before an approval, else the full amount
  // of 100.
  const route = {
    time: 0,
    nonce: 7,
    allowance: terms.approvalRequired ? 0n : terms.amount,
    sent: [] as [string, number, SwapTerms][],
    submit: async (action: 'approve' | 'swap', nonce: number, submitted: SwapTerms) => {
      route.sent.push([action, nonce, submitted]);
      if (action === 'approve') route.allowance = terms.amount;
      // Each sent step uses up a nonce, so the swap after an approval finds 8 where the run began
      // with 7.
      route.nonce += 1;
      return { hash: hash(action === 'approve' ? 'b' : 'c'), status: 'submitted' as const };
    },
  };
  const ports: ConfirmedSwapPorts = {
    now: () => route.time,
    requireCurrent: () => undefined,
    recheck: async () => terms,
    // Gives the real nonce even when another was expected, which leaves the comparison to the
    // runner.
    requireNonce: async () => route.nonce,
    allowance: async () => route.allowance,
    approvalFee: async () => 5n,
    // Looks up route.submit at the time of the call, so a test may replace it after the route was
    // made.
    authorize: (body) => body((...step) => route.submit(...step)),
    waitForApproval: async (approval) => ({ hash: approval, status: 'success' }),
    ...changes,
  };
  return { route, run: () => runConfirmedSwap(terms, ports) };
}

test('a token is approved first, then swapped with the next nonce', async () => {
  const { route, run } = createRoute(TERMS);
  expect(await run()).toEqual({
    status: 'swapSubmitted',
    swapHash: hash('c'),
    approvalHash: hash('b'),
  });
  expect(route.sent.map(([action, nonce]) => [action, nonce])).toEqual([
    ['approve', 7],
    ['swap', 8],
  ]);
});

test('the coin needs no approval and no allowance', async () => {
  // The mock has no return value; a call would show up in the last expectation.
  const allowance = jest.fn();
  const coin = { ...WITH_ALLOWANCE, source: SWAP_NATIVE_ADDRESS as Hex };
  const { run } = createRoute(coin, { allowance });
  expect(await run()).toEqual({ status: 'swapSubmitted', swapHash: hash('c') });
  expect(allowance).not.toHaveBeenCalled();
});

// Each row breaks one condition that is checked before the user authorises. The limits are tight:
// 99 of 100 allowed is too little, 49 is under the minimum of 50, a fee of 11 is over 10 and an
// approval fee of 6 is over 5. An allowance of 100 also stops the run when an approval is planned,
// since that plan needs an allowance of 0.
test.each<[string, SwapTerms, Partial<ConfirmedSwapPorts>, string]>([
  ['terms that ran out', { ...TERMS, expiresAt: 0 }, {}, 'SWAP_QUOTE_EXPIRED'],
  ['another receiver', { ...TERMS, recipient: address('9') }, {}, 'SWAP_INTENT_INVALID'],
  [
    'an approval fee for no approval',
    { ...WITH_ALLOWANCE, approvalFeeLimit: 1n },
    {},
    'SWAP_INTENT_INVALID',
  ],
  ['half an allowance', WITH_ALLOWANCE, { allowance: async () => 99n }, 'SWAP_ALLOWANCE_CHANGED'],
  [
    'an allowance where none was expected',
    TERMS,
    { allowance: async () => 100n },
    'SWAP_ALLOWANCE_CHANGED',
  ],
  [
    'a lower minimum',
    TERMS,
    { recheck: async () => ({ ...TERMS, minimum: 49n }) },
    'SWAP_TERMS_CHANGED',
  ],
  [
    'a higher fee',
    TERMS,
    { recheck: async () => ({ ...TERMS, feeLimit: 11n }) },
    'SWAP_FEE_CHANGED',
  ],
  [
    'another router',
    TERMS,
    { recheck: async () => ({ ...TERMS, router: address('5') }) },
    'SWAP_TERMS_CHANGED',
  ],
  ['a dearer approval', TERMS, { approvalFee: async () => 6n }, 'SWAP_FEE_CHANGED'],
])('%s: nothing is sent, the user looks again', async (_name, terms, changes, reason) => {
  const { route, run } = createRoute(terms, changes);
  expect(await run()).toEqual({ status: 'reviewAgain', reason });
  expect(route.sent).toEqual([]);
});

test('better terms are taken', async () => {
  const better = { ...TERMS, minimum: 60n, feeLimit: 9n, fingerprint: hash('d') };
  const { route, run } = createRoute(TERMS, { recheck: async () => better });
  expect((await run()).status).toBe('swapSubmitted');
  // The second step is the swap; it must carry the fresh terms, not those first confirmed.
  expect(route.sent[1]?.[2]).toEqual(better);
});

test.each<[string, Partial<ConfirmedSwapPorts>, string]>([
  ['no receipt in time', { waitForApproval: async () => undefined }, 'approvalPending'],
  [
    'a failed one',
    { waitForApproval: async (h) => ({ hash: h, status: 'reverted' }) },
    'approvalFailed',
  ],
  [
    'that of a stranger',
    { waitForApproval: async () => ({ hash: hash('e'), status: 'success' }) },
    'approvalUnknown',
  ],
])('an approval with %s ends the run before the swap', async (_name, changes, status) => {
  const { route, run } = createRoute(TERMS, changes);
  expect(await run()).toEqual({ status, approvalHash: hash('b') });
  // Only the approval went out. Its hash is in the result, so the caller can still follow it.
  expect(route.sent).toHaveLength(1);
});

test('a payment that slips in between stops the swap', async () => {
  const { route, run } = createRoute(TERMS, {
    waitForApproval: async (approval) => {
      // The approval moved the nonce from 7 to 8 and this moves it to 9, while the swap was
      // planned for 8. That is an error and not a "reviewAgain", so the promise rejects.
      route.nonce += 1;
      return { hash: approval, status: 'success' };
    },
  });
  await expect(run()).rejects.toThrow('RECOVERY_NONCE_CHANGED');
  expect(route.sent).toHaveLength(1);
});

test('a larger allowance than was approved stops the swap and names the approval', async () => {
  const { route, run } = createRoute(TERMS, {
    waitForApproval: async (approval) => {
      // 101 instead of 100: after an approval the allowance must equal the amount, and more is
      // refused like less.
      route.allowance += 1n;
      return { hash: approval, status: 'success' };
    },
  });
  expect(await run()).toEqual({
    status: 'reviewAgain',
    reason: 'SWAP_ALLOWANCE_CHANGED',
    approvalHash: hash('b'),
  });
});

describe('renewal', () => {
  function createExpiringRoute(life = 30_000) {
    // New terms live for the given time from the clock's present value, not from the start of the
    // test.
    const renew = jest.fn(async () => ({ ...WITH_ALLOWANCE, expiresAt: route.time + life }));
    const { route, run } = createRoute({ ...WITH_ALLOWANCE, expiresAt: 12_000 }, { renew });
    return { route, run, renew };
  }

  test('terms with less than twelve seconds left are renewed before the user authorises', async () => {
    const { route, run, renew } = createExpiringRoute();
    // Leaves 11,999 of the 12,000 ms, just under the limit. The new terms then end at 1 + 30,000.
    route.time = 1;
    expect((await run()).status).toBe('swapSubmitted');
    expect(renew).toHaveBeenCalledTimes(1);
    expect(route.sent[0]?.[2].expiresAt).toBe(30_001);
  });

  test('a swap that ran out before it was signed is tried with new terms, twice at most', async () => {
    const { route, run, renew } = createExpiringRoute();
    // The clock starts at 0, so the first terms still have their full twelve seconds and the
    // renewals come from the failed attempts.
    route.submit = async () => {
      route.time += 1;
      throw new SwapExpiredBeforeSigning();
    };
    expect(await run()).toEqual({ status: 'reviewAgain', reason: 'SWAP_QUOTE_EXPIRED' });
    expect(renew).toHaveBeenCalledTimes(2);
  });

  test('none comes later than two minutes after the start', async () => {
    const { route, run, renew } = createExpiringRoute();
    route.submit = async () => {
      route.time = 120_000;
      throw new SwapExpiredBeforeSigning();
    };
    expect(await run()).toEqual({ status: 'reviewAgain', reason: 'SWAP_QUOTE_EXPIRED' });
    expect(renew).not.toHaveBeenCalled();
  });

  test('one that brings no time is none', async () => {
    // The new terms have 11,999 ms, again under twelve seconds, so they can't replace the old
    // ones.
    const { route, run } = createExpiringRoute(11_999);
    route.time = 1;
    await expect(run()).rejects.toThrow('SWAP_QUOTE_EXPIRED');
    expect(route.sent).toEqual([]);
  });
});

// A code passes only as the whole message of an Error: text after it, an unlisted prefix or a bare
// string all give the general code. The constructor is compared too, so that a subclass doesn't
// get out.
test.each([
  [new Error('WRONG_PIN'), 'WRONG_PIN'],
  [new SwapExpiredBeforeSigning(), 'SWAP_QUOTE_EXPIRED'],
  [new Error('SWAP_FEE_CHANGED: https://node.example/key'), 'SWAP_NETWORK_CHECK_FAILED'],
  [new Error('PIN_NOT_CONFIGURED'), 'SWAP_NETWORK_CHECK_FAILED'],
  ['SWAP_BUSY', 'SWAP_NETWORK_CHECK_FAILED'],
])('%s leaves the swap as %s', (failure, message) => {
  const error = publicSwapError(failure);
  expect([error.message, error.cause, error.constructor]).toEqual([message, undefined, Error]);
});
