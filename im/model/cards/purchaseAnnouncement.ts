/*
 * Reads a purchase announcement out of a group notice. The notice is unwrapped first, then the
 * data inside it; its origin is checked against the message, and the remaining fields go to
 * `parseMarudoPurchaseAnnouncement`, which also takes a bare announcement. Any failed check gives
 * undefined.
 */
import { ImConversationType } from '../imEnums';
import { GROUP_NOTICE, noticeType, unwrapBody } from '../messageBody';
import type { ImTransportMessage } from '../transportMessage';

/** A purchase at the mining service, told to the community's group. */
export interface MarudoPurchaseAnnouncement {
  readonly buyerUserId: string;
  readonly tradeOrderId: string;
  /** A decimal amount above zero. */
  readonly actualOut: string;
}

const MAX_BODY = 4096;
const BUYER_ID = /^[A-Za-z0-9][\w.:-]{0,63}$/;
const ORDER_ID = /^[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}$/;
/**
 * No leading zeros and at most 18 decimals. The amount stays text, since a number can't hold that
 * many digits exactly.
 */
const AMOUNT = /^(?:0|[1-9]\d{0,59})(?:\.\d{1,18})?$/;
const MEMBERSHIP_ID = /^[1-9]\d{0,18}$/;
const FIELDS = ['buyerUserId', 'tradeOrderId', 'actualOut'];
const NOTICE_FIELDS = [...FIELDS, 'groupId', 'senderMembershipId'];

export function parseMarudoPurchaseAnnouncement(
  value: unknown,
): MarudoPurchaseAnnouncement | undefined {
  const body = unwrapBody(value, MAX_BODY);
  if (!body || !hasOnly(body, FIELDS)) return undefined;
  const { buyerUserId, tradeOrderId, actualOut } = body;
  const isValid =
    matches(buyerUserId, BUYER_ID) &&
    matches(tradeOrderId, ORDER_ID) &&
    matches(actualOut, AMOUNT) &&
    /[1-9]/.test(actualOut);
  return isValid ? { buyerUserId, tradeOrderId, actualOut } : undefined;
}

/** Only the one who sent the notice to this very group may have announced it. */
export function parseNativeImMarudoPurchaseAnnouncement(
  message: ImTransportMessage,
): MarudoPurchaseAnnouncement | undefined {
  const isGroup = message.conversationType === ImConversationType.GROUP;
  if (!isGroup || noticeType(message) !== GROUP_NOTICE) return undefined;
  const notice = unwrapBody(message.rawData, MAX_BODY) ?? unwrapBody(message.fields, MAX_BODY);
  const data = unwrapBody(notice?.data, MAX_BODY);
  if (notice?.operation !== 'MARUDOPurchase' || !data || !hasOnly(data, NOTICE_FIELDS)) {
    return undefined;
  }
  // These two must be taken out here, because the parser below refuses fields beyond its own
  // three.
  const { groupId, senderMembershipId, ...announcement } = data;
  const isFromHere =
    notice.operatorUserId === message.senderUserId &&
    groupId === message.targetId &&
    (senderMembershipId === undefined || matches(senderMembershipId, MEMBERSHIP_ID));
  return isFromHere ? parseMarudoPurchaseAnnouncement(announcement) : undefined;
}

/**
 * Finds surplus fields, not missing ones. A missing field is undefined and fails later in
 * `matches`.
 */
function hasOnly(body: Readonly<Record<string, unknown>>, fields: readonly string[]): boolean {
  return Object.keys(body).every((key) => fields.includes(key));
}

function matches(value: unknown, pattern: RegExp): value is string {
  return typeof value === 'string' && pattern.test(value);
}
