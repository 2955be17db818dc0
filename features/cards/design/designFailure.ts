/*
 * Turns a failure of the design editor into the text shown to the user. An image failure carries
 * its reason, which is part of the message key; a submit failure carries a code that is looked up
 * in a table. Both get the same limits as values, so the numbers in the texts follow the constants
 * of the records.
 */
import { lookUp } from '@/api/lookUp';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { MessageValues, Translate } from '@/ui/i18n/t';
import {
  UCARD_BACKGROUND_ASPECT_LABEL,
  UCARD_BACKGROUND_MAX_SOURCE_BYTES,
  UCARD_BACKGROUND_MAX_SOURCE_PIXELS,
  UCARD_BACKGROUND_MIN_HEIGHT,
  UCARD_BACKGROUND_MIN_WIDTH,
  UCARD_BACKGROUND_OUTPUT_HEIGHT,
  UCARD_BACKGROUND_OUTPUT_WIDTH,
  UCARD_DESIGN_BACKGROUND_MAX_BYTES,
  type UCardBackgroundInputError,
} from '../records/backgroundImage';
import { UCARD_DESIGN_NICKNAME_MAX_LENGTH } from '../records/design';

export type DesignFailure =
  | {
      type: 'image';
      /**
       * Each reason needs a text under ucard.diy.imageErrors, as the key is built from it.
       */
      reason: UCardBackgroundInputError['reason'] | 'signature' | 'signatureLarge';
    }
  | { type: 'submit'; code: string };

/** For all texts that tell what a picture or a name may be. */
export const DESIGN_LIMITS: MessageValues = {
  ratio: UCARD_BACKGROUND_ASPECT_LABEL,
  minWidth: UCARD_BACKGROUND_MIN_WIDTH,
  minHeight: UCARD_BACKGROUND_MIN_HEIGHT,
  width: UCARD_BACKGROUND_OUTPUT_WIDTH,
  height: UCARD_BACKGROUND_OUTPUT_HEIGHT,
  maxMB: UCARD_BACKGROUND_MAX_SOURCE_BYTES / 1_048_576,
  maxMP: UCARD_BACKGROUND_MAX_SOURCE_PIXELS / 1_000_000,
  maxKB: UCARD_DESIGN_BACKGROUND_MAX_BYTES / 1000,
  max: UCARD_DESIGN_NICKNAME_MAX_LENGTH,
};

/**
 * Several codes may share a text. A code left out here still gets the general one.
 */
const SUBMIT_KEYS: Readonly<Record<string, MessageKey>> = {
  UCARD_DESIGN_BACKGROUND_INVALID: 'ucard.diy.imageErrors.invalid',
  UCARD_DESIGN_SIGNATURE_INVALID: 'ucard.diy.imageErrors.signature',
  UCARD_DESIGN_NICKNAME_INVALID: 'ucard.diy.nicknameInvalid',
  UCARD_DESIGN_MINER_REQUIRED: 'ucard.diy.reviewEligibility',
  UCARD_DESIGN_REVIEW_CHANGED: 'ucard.diy.reviewChanged',
  UCARD_DESIGN_REVIEW_PENDING: 'ucard.diy.reviewChanged',
  UCARD_DESIGN_LOCKED: 'ucard.diy.reviewChanged',
  UCARD_DESIGN_UPLOAD_BLOCKED: 'ucard.diy.uploadBlocked',
  UCARD_DESIGN_UPLOAD_TOO_LARGE: 'ucard.diy.uploadTooLarge',
  UCARD_AUTH_REQUIRED: 'ucard.diy.submitAuthRequired',
  UCARD_RATE_LIMITED: 'ucard.diy.submitRateLimited',
};

export function designFailureText(
  t: Translate,
  failure: DesignFailure | null,
  isSentForReview: boolean,
): string | null {
  if (!failure) return null;
  if (failure.type === 'image') {
    // Among these limits a MB is 1,048,576 bytes but a KB is 1000, so 2,097,152 bytes would read
    // as 2 MB.
    return t(`ucard.diy.imageErrors.${failure.reason}`, DESIGN_LIMITS);
  }
  // Matters only for codes without an entry: UCARD_RATE_LIMITED gives the same text with or
  // without a review.
  const unknown = isSentForReview ? 'ucard.diy.submitReviewFailed' : 'ucard.diy.saveFailed';
  return t(lookUp(SUBMIT_KEYS, failure.code) ?? unknown, DESIGN_LIMITS);
}
