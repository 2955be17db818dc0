import { cardFinish, type UCardFinish } from './cardValues';
import { bool, id, integer, invalid, oneOf, optional, record, string, time } from './values';

/** In code points. */
export const UCARD_DESIGN_NICKNAME_MAX_LENGTH = 18;

/** Control, format and separator characters, and halves of pairs; the joiners are part of emoji. */
const UNPRINTABLE = /(?![\u200c\u200d])[\p{Cc}\p{Cf}\p{Cs}\p{Zl}\p{Zp}]/u;

/** What a card was confirmed to look like. */
export interface UCardDesign {
  cardFinish: UCardFinish;
  /** May be empty. */
  nickname: string;
  hasBackground: boolean;
  hasSignature: boolean;
  confirmedAt: string;
}

/** Where the review of an order's design stands. */
export interface UCardDesignReview {
  eligibleForCustomDesign: boolean;
  status: 'draft' | 'pending' | 'cancelled' | 'rejected' | 'confirmed';
  revision?: string;
  cardFinish?: UCardFinish;
  nickname?: string;
  hasBackground: boolean;
  hasSignature: boolean;
  submittedAt?: string;
  reviewedAt?: string;
  /** This and the resubmissions are 0 or 1, and renewed at `limitsResetAt`. */
  cancellationsRemaining: number;
  resubmissionsRemaining: number;
  limitsResetAt: string;
}

const reviewStatus = oneOf<UCardDesignReview['status']>([
  'draft',
  'pending',
  'cancelled',
  'rejected',
  'confirmed',
]);

/** Null when the text can't be printed on a card. */
export function normalizeUCardDesignNickname(text: string): string | null {
  if (UNPRINTABLE.test(text)) return null;
  const nickname = text.trim();
  return [...nickname].length <= UCARD_DESIGN_NICKNAME_MAX_LENGTH ? nickname : null;
}

export function parseDesign(value: unknown): UCardDesign {
  const sent = record(value);
  return {
    cardFinish: cardFinish(sent.cardFinish),
    nickname: designNickname(sent.nickname),
    hasBackground: bool(sent.hasBackground),
    hasSignature: optional(sent.hasSignature, bool) ?? false,
    confirmedAt: time(sent.confirmedAt),
  };
}

export function parseUCardDesignReview(value: unknown): UCardDesignReview {
  const sent = record(value);
  const status = reviewStatus(sent.status);
  const revision = optional(sent.revision, id);
  if (!revision && status !== 'draft' && status !== 'confirmed') invalid();
  return {
    eligibleForCustomDesign: bool(sent.eligibleForCustomDesign),
    status,
    revision,
    cardFinish: optional(sent.cardFinish, cardFinish),
    nickname: optional(sent.nickname, designNickname),
    hasBackground: optional(sent.hasBackground, bool) ?? false,
    hasSignature: optional(sent.hasSignature, bool) ?? false,
    submittedAt: optional(sent.submittedAt, time),
    reviewedAt: optional(sent.reviewedAt, time),
    cancellationsRemaining: integer(sent.cancellationsRemaining, 1),
    resubmissionsRemaining: integer(sent.resubmissionsRemaining, 1),
    limitsResetAt: time(sent.limitsResetAt),
  };
}

export function canEditUCardDesignReview(review: UCardDesignReview | null | undefined): boolean {
  if (!review) return false;
  const { status, resubmissionsRemaining } = review;
  return (
    status === 'draft' ||
    status === 'rejected' ||
    (status === 'cancelled' && resubmissionsRemaining > 0)
  );
}

/** The service must have stored what the app would send. */
function designNickname(value: unknown): string {
  const nickname = string(value, 2 * UCARD_DESIGN_NICKNAME_MAX_LENGTH);
  return normalizeUCardDesignNickname(nickname) === nickname ? nickname : invalid();
}
