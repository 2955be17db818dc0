/*
 * Checks a red packet reply whose conversation is withheld and rebuilds it from checked fields.
 * The withheld fields must equal fixed values and the claim list must be empty. The sender then
 * gets the totals, while anybody else must hold a claim of their own and be told no totals. A
 * mismatch found here gives undefined instead of an exception.
 */
import { isOneOf } from '@/im/model/fieldChecks';
import {
  RED_PACKET_STATUSES,
  type RedPacketClaim,
  type RestrictedRedPacketDetail,
} from '@/im/model/money/redPacketRecords';
import { SOCIAL_WALLET_ASSETS, type SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { hasShape, isFlag, isText, type RecordShape } from '@/im/model/recordShape';
import { type ImRecord, isDateText } from '../answers';
import { isAmountOf, isWhole } from './moneyFields';

/** A packet whose conversation can't be read now must not tell any of this. */
const WITHHELD: ImRecord = {
  canClaim: false,
  requestId: '',
  conversationType: '',
  targetId: '',
  mode: '',
  claimPolicy: '',
  blessing: '',
  senderSocialAccountId: 0,
  remainingCount: 0,
  cancelledAt: undefined,
};
/** Nor this to anybody but its sender. */
const WITHHELD_FROM_OTHERS: ImRecord = {
  canCancel: false,
  amount: '',
  remainingAmount: '',
  refundedAmount: '',
  count: 0,
};

/** What is left of such a packet; undefined for one that tells too much or too little. */
export function parseRestrictedPacket(
  packet: ImRecord,
  asset: SocialWalletAsset,
  claimShape: RecordShape<RedPacketClaim>,
): RestrictedRedPacketDetail | undefined {
  const { id, status, createdAt, expiresAt, isSender, canCancel, claims, myClaim } = packet;
  // A null claim and a missing one both become undefined, so the later tests have one case to
  // handle.
  const claim = myClaim ?? undefined;
  const isSound =
    agrees(packet, WITHHELD) &&
    Array.isArray(claims) &&
    claims.length === 0 &&
    (claim === undefined || hasShape(claim, claimShape));
  if (!isSound || !isText(id) || !id || !isOneOf(status, RED_PACKET_STATUSES)) return undefined;
  if (!isDateText(createdAt) || !isDateText(expiresAt)) return undefined;
  // An expired packet that still says `canCancel: true` is refused; false is fine with whatever
  // status.
  if (!isFlag(isSender) || !isFlag(canCancel) || (canCancel && status !== 'active')) {
    return undefined;
  }
  // For a non-sender this is an empty object, which is truthy, so `!totals` below can only mean a
  // sender with unsound totals.
  const totals = isSender ? readTotals(packet, asset) : {};
  if (!totals || (!isSender && !(claim && agrees(packet, WITHHELD_FROM_OTHERS)))) return undefined;
  return {
    scopeRestricted: true,
    id,
    asset,
    unit: SOCIAL_WALLET_ASSETS[asset].unit,
    status,
    createdAt,
    expiresAt,
    canClaim: false,
    claims: [],
    isSender,
    canCancel,
    ...totals,
    ...(claim && { myClaim: toClaim(claim as RedPacketClaim) }),
  };
}

function readTotals(packet: ImRecord, asset: SocialWalletAsset) {
  const { amount, remainingAmount, refundedAmount, count } = packet;
  const isAmount = isAmountOf(asset);
  const isSound = isAmount(amount) && isAmount(remainingAmount) && isAmount(refundedAmount);
  return isSound && isWhole(count) && count >= 1
    ? { amount, remainingAmount, refundedAmount, count }
    : undefined;
}

/**
 * Copies the known fields alone, so extra ones in the reply don't reach the caller.
 */
function toClaim({ socialAccountId, amount, createdAt }: RedPacketClaim): RedPacketClaim {
  return { socialAccountId, amount, createdAt };
}

function agrees(packet: ImRecord, expected: ImRecord): boolean {
  // Strict equality: an absent `cancelledAt` matches undefined, but null doesn't.
  return Object.entries(expected).every(([name, value]) => packet[name] === value);
}
