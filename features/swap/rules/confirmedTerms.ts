import type { SwapTerms } from './swapTerms';

const MAX_RENEWALS = 2;
const RENEWAL_WINDOW_MS = 120_000;
const LEAST_VALIDITY_MS = 12_000;

export interface TermsPorts {
  now: () => number;
  /** Throws once the caller's scope has gone stale. */
  requireCurrent: () => void;
  /** Fresh terms for the current instruction. */
  recheck: () => Promise<SwapTerms>;
  /** Terms of a renewed instruction. Without it, terms that run out end the run. */
  renew?: () => Promise<SwapTerms>;
}

/** The terms of one confirmation: what was confirmed, good until the last renewal's end. */
export interface ConfirmedTerms {
  accepted: () => SwapTerms;
  canRenew: () => boolean;
  renew: () => Promise<SwapTerms>;
  /** Terms to go on with: the earlier ones, fresh ones without them, renewed ones where time is short. */
  getChecked: (earlier?: SwapTerms) => Promise<SwapTerms>;
}

export function createConfirmedTerms(confirmed: SwapTerms, ports: TermsPorts): ConfirmedTerms {
  const { now, requireCurrent, recheck } = ports;
  const renewalDeadline = now() + RENEWAL_WINDOW_MS;
  let accepted = takeSnapshot(confirmed);
  let renewals = 0;

  const hasTime = (terms: SwapTerms) => terms.expiresAt - now() >= LEAST_VALIDITY_MS;
  const canRenew = () =>
    ports.renew !== undefined && renewals < MAX_RENEWALS && now() < renewalDeadline;

  async function renew(): Promise<SwapTerms> {
    if (!ports.renew || !canRenew()) throw new Error('SWAP_QUOTE_EXPIRED');
    requireCurrent();
    renewals += 1;
    const renewed = takeSnapshot(await ports.renew());
    requireCurrent();
    if (renewed.expiresAt <= accepted.expiresAt || !hasTime(renewed)) {
      throw new Error('SWAP_QUOTE_EXPIRED');
    }
    accepted = Object.freeze({ ...accepted, expiresAt: renewed.expiresAt });
    return renewed;
  }

  async function getChecked(earlier?: SwapTerms): Promise<SwapTerms> {
    if (!hasTime(accepted) && canRenew()) return renew();
    if (earlier) return earlier;
    try {
      return takeSnapshot(await recheck());
    } catch (error) {
      if (isExpiry(error) && canRenew()) return renew();
      throw error;
    }
  }

  return { accepted: () => accepted, canRenew, renew, getChecked };
}

function isExpiry(error: unknown): boolean {
  return error instanceof Error && error.message === 'SWAP_QUOTE_EXPIRED';
}

/** No step can change terms after they were checked. */
function takeSnapshot(terms: SwapTerms): SwapTerms {
  const partnerFee = terms.partnerFee && Object.freeze({ ...terms.partnerFee });
  return Object.freeze({ ...terms, partnerFee });
}
