/*
 * Turns answers about red packets into typed records, or throws the one error from packetInvalid
 * when a shape doesn't fit. The configuration is rebuilt field by field after its policy proof.
 * For a packet the asset is read first, because it decides how the amounts in the packet and its
 * claims are checked. A restricted packet then takes a path of its own, and others must match the
 * full shape.
 */
import { isRecord } from '@/api/isRecord';
import { isOneOf } from '@/im/model/fieldChecks';
import {
  type FullRedPacketDetail,
  isRedPacketConversationType,
  RED_PACKET_MODES,
  RED_PACKET_POLICIES,
  RED_PACKET_STATUSES,
  type RedPacketClaim,
  type RedPacketConfig,
  type RedPacketDetail,
} from '@/im/model/money/redPacketRecords';
import {
  requireSocialWalletPolicyProof,
  SOCIAL_WALLET_ASSETS,
  type SocialWalletAsset,
} from '@/im/model/money/socialWalletPolicy';
import { hasShape, isFlag, isListOf, isText, type RecordShape } from '@/im/model/recordShape';
import { isDateText } from '../answers';
import { isAmountOf, isEachAsset, isWhole, readAsset, readDescribedAsset } from './moneyFields';
import { parseRestrictedPacket } from './parseRestrictedPacket';

/**
 * 86,400 seconds; a configuration with another lifetime is refused.
 */
const LIFETIME_SECONDS = 24 * 60 * 60;

export function packetInvalid(): Error {
  return new Error('RED_PACKET_INVALID_RESPONSE');
}

export function parseRedPacketConfig(reply: unknown): RedPacketConfig {
  if (!isRecord(reply)) throw packetInvalid();
  const { chainId } = requireSocialWalletPolicyProof(reply);
  const { enabled, maxCount, environment, expiresInSeconds } = reply;
  if (!isFlag(enabled) || !Array.isArray(reply.assets)) throw packetInvalid();
  const assets = reply.assets.map((record) => parseAssetLimits(record, chainId));
  // Only the terms that this app knows are accepted: each asset once, the fixed lifetime, and
  // multipliers of 0.5 and 2, which may come as numbers or as text.
  const isSound =
    isEachAsset(assets.map(({ asset }) => asset)) &&
    expiresInSeconds === LIFETIME_SECONDS &&
    isOneOf(reply.randomMinMultiplier, [0.5, '0.5']) &&
    isOneOf(reply.randomMaxMultiplier, [2, '2']);
  if (!isSound || !isWhole(maxCount) || !isText(environment) || !environment) throw packetInvalid();
  // Written out as numbers, so that callers don't get '0.5' where the service sent text.
  const multipliers = { randomMinMultiplier: 0.5, randomMaxMultiplier: 2 };
  return { chainId, enabled, assets, maxCount, environment, expiresInSeconds, ...multipliers };
}

function parseAssetLimits(record: unknown, chainId: number): RedPacketConfig['assets'][number] {
  if (!isRecord(record)) throw packetInvalid();
  const { maxAmount } = record;
  // The chain of the whole configuration fills in for a record without one. A record's own
  // `chainId` comes later in the spread and wins.
  const asset = readDescribedAsset({ chainId, ...record });
  if (!asset || !isAmountOf(asset)(maxAmount)) throw packetInvalid();
  // The unit comes from the app's table, not from the record.
  return { asset, unit: SOCIAL_WALLET_ASSETS[asset].unit, maxAmount };
}

export function parseRedPacketDetail(reply: unknown): RedPacketDetail {
  const asset = isRecord(reply) ? readAsset(reply) : undefined;
  if (!isRecord(reply) || !asset) throw packetInvalid();
  // Only true itself leads to the restricted form. A value such as 'true' or 1 goes on to the full
  // shape, which refuses it.
  if (reply.scopeRestricted === true) {
    const receipt = parseRestrictedPacket(reply, asset, claimShape(asset));
    if (!receipt) throw packetInvalid();
    return receipt;
  }
  if (!hasShape(reply, fullShape(asset))) throw packetInvalid();
  // The answer itself is returned, not a copy, so fields that the shape doesn't name stay on it.
  return reply;
}

/**
 * Lists a check for each field of a full packet. The fields are tested one at a time, so nothing
 * here compares them with each other, such as `remainingCount` with `count`.
 */
function fullShape(asset: SocialWalletAsset): RecordShape<FullRedPacketDetail> {
  const isAmount = isAmountOf(asset);
  const isClaim = (value: unknown) => hasShape(value, claimShape(asset));
  return {
    scopeRestricted: (value) => value === undefined || value === false,
    id: (value) => isText(value) && value !== '',
    requestId: isText,
    conversationType: isRedPacketConversationType,
    targetId: isText,
    mode: (value) => isOneOf(value, RED_PACKET_MODES),
    claimPolicy: (value) => isOneOf(value, RED_PACKET_POLICIES),
    status: (value) => isOneOf(value, RED_PACKET_STATUSES),
    asset: isText,
    unit: isText,
    amount: isAmount,
    remainingAmount: isAmount,
    refundedAmount: isAmount,
    count: isWhole,
    remainingCount: isWhole,
    blessing: isText,
    senderSocialAccountId: isWhole,
    isSender: isFlag,
    canClaim: isFlag,
    canCancel: isFlag,
    createdAt: isDateText,
    expiresAt: isDateText,
    claims: isListOf(isClaim),
    // A packet that the user hasn't claimed may leave this out or give null; anything else must be
    // a full claim.
    myClaim: (value) => value === undefined || value === null || isClaim(value),
  };
}

function claimShape(asset: SocialWalletAsset): RecordShape<RedPacketClaim> {
  // The claim's amount is checked in the asset of its packet, since this shape asks for none of
  // its own.
  return { socialAccountId: isWhole, amount: isAmountOf(asset), createdAt: isDateText };
}
