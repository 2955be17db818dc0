/*
 * Turns the invitation shop's replies into typed values, or throws shopResponseInvalid when a
 * field doesn't fit. Each parser builds a new object from the fields that it knows, so whatever
 * else a reply holds is left behind. Lists are parsed entry by entry, and one bad entry refuses
 * the whole reply.
 */
import { isRecord } from '@/api/isRecord';
import { isShopTime, shopResponseInvalid } from './shopRecords';
import { isPublicInvitationCode, isShopInteger } from './shopRules';

export interface InvitationReceipt {
  readonly code: string;
  readonly orderId: string;
}

export interface InvitationShopState {
  /** The user's own. */
  readonly code: string;
  /** Those that no longer work. */
  readonly history: readonly InvitationReceipt[];
}

export interface InvitationCandidate {
  readonly code: string;
  readonly points: string;
}

export interface InvitationCandidates {
  readonly candidates: readonly InvitationCandidate[];
  readonly remainingRefreshes: number;
}

export interface InvitationLock extends InvitationCandidate {
  readonly token: string;
  readonly expiresAt: string;
}

const MAX_CANDIDATES = 4;

export function parseInvitationState(reply: unknown): InvitationShopState {
  // A reply that isn't a record is read as an empty one: its fields are undefined and fail the
  // checks below.
  const { code, history } = isRecord(reply) ? reply : {};
  if (!isPublicInvitationCode(code) || !Array.isArray(history)) throw shopResponseInvalid();
  return { code, history: history.map(parseInvitationReceipt) };
}

export function parseInvitationCandidates(reply: unknown): InvitationCandidates {
  const { candidates, remainingRefreshes } = isRecord(reply) ? reply : {};
  // An empty list passes and a fifth candidate doesn't. isSafeInteger doesn't convert, so a count
  // written as text is refused; Number() only satisfies the type.
  const isValid =
    Array.isArray(candidates) &&
    candidates.length <= MAX_CANDIDATES &&
    Number.isSafeInteger(remainingRefreshes) &&
    Number(remainingRefreshes) >= 0;
  if (!isValid) throw shopResponseInvalid();
  return {
    candidates: candidates.map(parseCandidate),
    remainingRefreshes: Number(remainingRefreshes),
  };
}

export function parseInvitationLock(reply: unknown): InvitationLock {
  const { token, expiresAt } = isRecord(reply) ? reply : {};
  if (typeof token !== 'string' || !isShopTime(expiresAt)) throw shopResponseInvalid();
  // The code and points stand beside the token in the same reply, so parseCandidate reads and
  // checks them there.
  return { ...parseCandidate(reply), token, expiresAt };
}

export function parseInvitationReceipt(reply: unknown): InvitationReceipt {
  const { code, orderId } = isRecord(reply) ? reply : {};
  if (!isPublicInvitationCode(code) || typeof orderId !== 'string') throw shopResponseInvalid();
  return { code, orderId };
}

function parseCandidate(reply: unknown): InvitationCandidate {
  const { code, points } = isRecord(reply) ? reply : {};
  if (!isPublicInvitationCode(code) || !isShopInteger(points)) throw shopResponseInvalid();
  return { code, points };
}
