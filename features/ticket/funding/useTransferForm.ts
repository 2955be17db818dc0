/*
 * Holds what the user typed, the direction and the review step, and derives from them whether the
 * transfer may go ahead. Each edit passes through `startOver`, which drops the review, the resumed
 * transfer and the machine's progress, so that `confirm` works on the figures now shown.
 */
import BigNumber from 'bignumber.js';
import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { normalizePlatformUSDTAmount } from './deposit/normalizePlatformUSDTAmount';
import type { PlatformUSDTFundingIntent } from './platformUSDTFundingIntentStore';
import { usePlatformUSDTFunding } from './usePlatformUSDTFunding';

/**
 * Used until the preview tells the token's own decimals.
 */
const USUAL_DECIMALS = 18;

export type TransferForm = ReturnType<typeof useTransferForm>;

/** What the user wants to move, and whether that is possible. */
export function useTransferForm(funds: TicketFunds) {
  const transfer = usePlatformUSDTFunding(funds);
  const { phase, credentialKind, reset } = transfer;
  /** From the platform to the wallet. */
  const [outgoing, setOutgoing] = useState(false);
  const [text, setText] = useState('');
  const [isReviewing, review] = useState(false);
  /** The unfinished transfer that the user goes on with. */
  const [resumed, resume] = useState<PlatformUSDTFundingIntent | null>(null);

  const preview = transfer.preview.data;
  const available = outgoing ? preview?.platformAvailable : transfer.onchainBalance.data;
  const amount = normalizePlatformUSDTAmount(text, preview?.tokenDecimals ?? USUAL_DECIMALS);
  const isDirectionOpen = outgoing ? preview?.withdrawalEnabled : preview?.depositEnabled;
  // A withdrawal must reach the minimum, a deposit needs a credential to sign with. With 50
  // available and a minimum of 10, withdrawing 5 passes the first comparison and fails the second.
  const isPossible =
    isDirectionOpen === true &&
    amount !== null &&
    available !== undefined &&
    BigNumber(amount).lte(available) &&
    (outgoing ? BigNumber(amount).gte(preview?.withdrawMinimum ?? 0) : credentialKind !== null);
  // A resumed transfer skips the checks of balance and minimum.
  const canConfirm = transfer.enabled && !transfer.busy && (resumed !== null || isPossible);

  const startOver = (nextText: string) => {
    setText(nextText);
    review(false);
    resume(null);
    reset();
  };

  return {
    transfer,
    outgoing,
    text,
    amount,
    available,
    minimum: preview?.withdrawMinimum,
    isPaused: isDirectionOpen === false,
    canConfirm,
    isReviewing: isReviewing && !transfer.busy,
    setText: startOver,
    useMaximum: () => startOver(available ?? '0'),
    reverseDirection: () => {
      setOutgoing(!outgoing);
      startOver('');
      transfer.refreshBalances();
    },
    resume: (intent: PlatformUSDTFundingIntent) => {
      // Must come first: it clears the review and the resumed intent, which are set again below.
      startOver(intent.amount);
      setOutgoing(intent.direction === 'withdrawal');
      resume(intent);
      review(true);
    },
    /** A new transfer, unless one only waits for its signature. */
    review: () => {
      resume(null);
      review(true);
    },
    closeReview: () => review(false),
    confirm: () => {
      if (!canConfirm || amount === null) return;
      review(false);
      // A transfer already prepared only lacks its signature; submitting again would prepare it a
      // second time.
      if (phase === 'authorize') transfer.authorize();
      else void transfer.submit(outgoing ? 'withdrawal' : 'deposit', amount, resumed);
    },
  };
}
