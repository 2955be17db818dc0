/*
 * Turns wallet replies into typed records and throws on the first thing that doesn't fit. The
 * wallet state and the deposit terms first pass a policy proof, which also yields their chain id;
 * activities are parsed one at a time without it. Amounts are checked against the rules of their
 * own asset, so the asset is read before them. Units come from the local asset table, not from the
 * reply.
 */
import { isRecord } from '@/api/isRecord';
import type {
  SocialWalletActivity,
  SocialWalletBalance,
  SocialWalletDepositConfig,
  SocialWalletState,
} from '@/im/model/money/redPacketRecords';
import {
  isSocialWalletAsset,
  requireSocialWalletPolicyProof,
  SOCIAL_WALLET_ASSETS,
} from '@/im/model/money/socialWalletPolicy';
import { isFlag, isText } from '@/im/model/recordShape';
import { type ImRecord, isDateText } from '../answers';
import { isAmountOf, isEachAsset, isWhole, readAsset, readDescribedAsset } from './moneyFields';
import { packetInvalid } from './parseRedPacket';

/**
 * `0x` and 40 hex digits in either case; a mixed-case checksum isn't verified.
 */
const ADDRESS = /^0x[\da-f]{40}$/i;
/**
 * Decimal digits without a leading zero: "0" and "10" pass, "010" doesn't.
 */
const NUMBER = /^(0|[1-9]\d*)$/;
const ACTIVITY_ID = /^[1-9]\d{0,18}$/;
/**
 * The greatest signed 64-bit integer, 9223372036854775807. The pattern above also lets through
 * larger numbers of 19 digits, so this bound is needed besides it.
 */
const MAX_ACTIVITY_ID = 2n ** 63n - 1n;
const REQUEST_ID = /^[\w-]{16,80}$/;

export function walletInvalid(): Error {
  return new Error('SOCIAL_WALLET_INVALID_RESPONSE');
}

export function parseSocialWalletState(reply: unknown): SocialWalletState {
  const { chainId, record } = readProvedReply(reply);
  const { balances, withdrawalEnabled } = record;
  const spendAddress = record.spendAddress === '' ? null : record.spendAddress;
  // The service writes 0 for no wallet address; callers get null and can't take it for a real id.
  const spendWalletAddressId =
    record.spendWalletAddressId === 0 ? null : record.spendWalletAddressId;
  // Withdrawals must be plainly false. A reply that leaves the flag out is refused like one that
  // says true.
  const isSound =
    Array.isArray(balances) &&
    withdrawalEnabled === false &&
    (spendAddress === null || isAddress(spendAddress)) &&
    (spendWalletAddressId === null || isWhole(spendWalletAddressId));
  if (!isSound) throw walletInvalid();
  const known = balances.map(parseBalance);
  // A list of sound balances isn't enough: a reply that leaves an asset out is refused too.
  if (!isEachAsset(known.map(({ asset }) => asset))) throw walletInvalid();
  return { chainId, balances: known, spendAddress, spendWalletAddressId, withdrawalEnabled };
}

function parseBalance(record: unknown): SocialWalletBalance {
  const asset = isRecord(record) ? readAsset(record) : undefined;
  if (!isRecord(record) || !asset) throw walletInvalid();
  const { available, locked } = record;
  const isAmount = isAmountOf(asset);
  if (!isAmount(available) || !isAmount(locked)) throw walletInvalid();
  return { asset, unit: SOCIAL_WALLET_ASSETS[asset].unit, available, locked };
}

export function parseSocialWalletActivity(record: unknown): SocialWalletActivity {
  if (!isRecord(record)) throw packetInvalid();
  const { asset, kind, amount, createdAt, availableChange, lockedChange } = record;
  // An id may come as a number or as text. Both end as text, 5 as "5", so ids on one page can be
  // compared with each other.
  const id = isWhole(record.id) ? String(record.id) : record.id;
  if (!isActivityId(id) || !isSocialWalletAsset(asset) || !isText(kind)) throw walletInvalid();
  const isAmount = isAmountOf(asset);
  // A change may be negative, so one leading minus is taken off for the check: "-1" is tested as
  // "1". The value itself keeps its sign. "+1" is tested as it stands and fails.
  const isChange = (value: unknown): value is string =>
    isText(value) && isAmount(value.replace(/^-/, ''));
  if (!isAmount(amount) || !isDateText(createdAt)) throw walletInvalid();
  if (!isChange(availableChange) || !isChange(lockedChange)) throw walletInvalid();
  const change = { id, asset, kind, amount, createdAt, availableChange, lockedChange };
  return { ...change, ...parseTopup(record) };
}

/** Points that were bought from the wallet. */
function parseTopup({ businessType, orderId, requestId, points }: ImRecord) {
  // No business type means a plain activity, to which nothing is added. Once the field is there,
  // even as null, the whole top-up must be sound.
  if (businessType === undefined) return {};
  const isSound =
    businessType === 'shop_topup' &&
    isNumber(orderId) &&
    orderId !== '0' &&
    isText(requestId) &&
    REQUEST_ID.test(requestId) &&
    isNumber(points);
  if (!isSound) throw walletInvalid();
  return { businessType, orderId, requestId, points } as const;
}

export function parseDepositConfig(reply: unknown): SocialWalletDepositConfig {
  const { chainId, record } = readProvedReply(reply);
  const { network, depositsEnabled, withdrawalEnabled, custodyAddress, usdcKind } = record;
  // The custody address must be text in either case, but has to look like an address only while
  // deposits are enabled.
  const isSound =
    network === 'BSC' &&
    usdcKind === 'Binance-Peg USDC' &&
    isFlag(depositsEnabled) &&
    withdrawalEnabled === false &&
    isText(custodyAddress) &&
    (!depositsEnabled || isAddress(custodyAddress)) &&
    Array.isArray(record.assets);
  // The array test is repeated to give the type checker an array for the `map` below.
  if (!isSound || !Array.isArray(record.assets)) throw walletInvalid();
  const assets = record.assets.map((described) => {
    const symbol = isRecord(described) ? readDescribedAsset(described) : undefined;
    // The symbol has to be spelled exactly like the asset that was read from the description.
    if (!symbol || described.symbol !== symbol) throw walletInvalid();
    return { symbol, unit: SOCIAL_WALLET_ASSETS[symbol].unit };
  });
  if (!isEachAsset(assets.map(({ symbol }) => symbol))) throw walletInvalid();
  const terms = { network, depositsEnabled, custodyAddress, usdcKind };
  return { chainId, ...terms, withdrawalEnabled: false, assets };
}

function readProvedReply(reply: unknown): { chainId: number; record: ImRecord } {
  if (!isRecord(reply)) throw packetInvalid();
  return { chainId: requireSocialWalletPolicyProof(reply).chainId, record: reply };
}

function isActivityId(value: unknown): value is string {
  // The order matters: `BigInt` throws on text that isn't a number, so the pattern has to be
  // tested first.
  return isText(value) && ACTIVITY_ID.test(value) && BigInt(value) <= MAX_ACTIVITY_ID;
}

function isNumber(value: unknown): value is string {
  // The value stays text, so large numbers lose no digits.
  return isText(value) && NUMBER.test(value);
}

function isAddress(value: unknown): value is string {
  return isText(value) && ADDRESS.test(value);
}
