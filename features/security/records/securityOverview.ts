/*
 * Reads the account's security state, which also comes with the result of an action.
 * parseSecurityOverview goes through the record once and hands nested parts to small readers;
 * whatever a reader refuses throws, so no half-read overview gets out. Required fields are read
 * directly, where a missing one arrives as undefined and is refused, while optional ones leave
 * their key out. Unknown names at the top are dropped. The keys of the permissions are data,
 * though, and pass by their form, and those of the daily units must be known assets.
 */
import type { SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { parseSecurityAcceptedRequest, type SecurityAcceptedRequest } from './securityAction';
import {
  optionalField,
  securityAddress,
  securityChoice,
  securityCount,
  securityFlag,
  securityId,
  securityInvalid,
  securityList,
  securityObject,
  securityText,
  securityTime,
} from './securityFields';
import { validSecurityNetwork } from './securityNetwork';

/**
 * The annotation makes sure that each entry is an asset, not that the list is complete: an asset
 * added to the type must be added here as well, or records that name it are refused. The length
 * also caps the usage list.
 */
const ASSETS: readonly SocialWalletAsset[] = ['USDT', 'USDC', 'BNB'];
const DEVICE_STATES = ['pending', 'trusted', 'revoked'] as const;
/**
 * `revoke_device` fits; a capital letter, a digit or a hyphen does not.
 */
const OPERATION = /^[a-z_]{1,40}$/;
const MAX_OPERATIONS = 32;

export type SecurityDeviceState = (typeof DEVICE_STATES)[number];

/** Whether the account may do one thing now. */
export interface SecurityPermission {
  allowed: boolean;
  /** Codes of the service; the first says best why not. */
  reasons: string[];
  retryAt?: string;
  /** How to get the permission back. */
  recoveryPath?: string;
}

/**
 * Units are limited for each asset, counts for all assets together. An asset without an entry is
 * simply absent; no default is filled in.
 */
export interface SecurityLimits {
  /** In the smallest units that the social wallet handles. */
  sendUnitsPerDay: Partial<Record<SocialWalletAsset, number>>;
  claimUnitsPerDay: Partial<Record<SocialWalletAsset, number>>;
  sendPerDay: number;
  claimPerDay: number;
  sendPerMinute: number;
  claimPerMinute: number;
}

/** Amounts are decimal texts. */
export interface SecurityUsage {
  asset: SocialWalletAsset;
  unit: string;
  sendUsed: string;
  sendRemaining: string;
  claimUsed: string;
  claimRemaining: string;
  sendPermission: SecurityPermission;
  claimPermission: SecurityPermission;
}

/** The account's own open recovery. */
export interface SecurityRecovery {
  requestId: string;
  state: string;
  requestedAt: string;
  eligibleAt: string;
  reason: string;
  deviceId: string;
}

/** The security state of the messaging account. */
export interface SecurityOverview {
  socialAccountId: string;
  /** Grows with every change; each action names the one that it was made against. */
  version: number;
  frozen: boolean;
  currentDeviceState: SecurityDeviceState;
  /** By action, and by operation of the social wallet. */
  permissions: Readonly<Record<string, SecurityPermission>>;
  limits: SecurityLimits;
  deviceCooldownSeconds: number;
  recoveryCooldownSeconds: number;
  /** Security events that nobody has read. */
  unread: number;
  historyStartsAt: string;
  /**
   * parseRequestResult compares its id with the request that was asked for.
   */
  acceptedRequest?: SecurityAcceptedRequest;
  /** Set where the messaging identity signs; without it the social wallet does. */
  identitySigning?: { environment: string; address?: string };
  /** "" for none. */
  recoverySigningAddress?: string;
  freezeReason?: string;
  /** Of this connection, as the service sees it; "" for none. */
  currentNetwork?: string;
  recovery?: SecurityRecovery;
  /** May decide on recoveries of other accounts. */
  canReviewRecovery?: boolean;
  quotaResetAt?: string;
  quotaTimezone?: string;
  /**
   * Missing is not zero: the parser leaves an absent count out, so readers must tell undefined
   * from 0.
   */
  sendCountUsed?: number;
  sendCountRemaining?: number;
  claimCountUsed?: number;
  claimCountRemaining?: number;
  usage?: SecurityUsage[];
}

/**
 * Shared with parseSecurityDevice, so a device's own state and the current device's state know the
 * same codes.
 */
export const securityDeviceState = securityChoice(DEVICE_STATES);

export function parseSecurityOverview(value: unknown): SecurityOverview {
  const record = securityObject(value);
  return {
    socialAccountId: securityId(record.socialAccountId),
    version: securityCount(record.version),
    frozen: securityFlag(record.frozen),
    currentDeviceState: securityDeviceState(record.currentDeviceState),
    permissions: readPermissions(record.permissions),
    limits: readLimits(record.limits),
    deviceCooldownSeconds: securityCount(record.deviceCooldownSeconds),
    recoveryCooldownSeconds: securityCount(record.recoveryCooldownSeconds),
    unread: securityCount(record.unread),
    historyStartsAt: securityTime(record.historyStartsAt),
    ...optionalField(record, 'acceptedRequest', parseSecurityAcceptedRequest),
    ...optionalField(record, 'identitySigning', readIdentitySigning),
    ...optionalField(record, 'recoverySigningAddress', readOptionalAddress),
    ...optionalField(record, 'freezeReason', securityText()),
    ...optionalField(record, 'currentNetwork', readNetwork),
    ...optionalField(record, 'recovery', readRecovery),
    ...optionalField(record, 'canReviewRecovery', securityFlag),
    ...optionalField(record, 'quotaResetAt', securityTime),
    ...optionalField(record, 'quotaTimezone', securityText(64)),
    ...optionalField(record, 'sendCountUsed', securityCount),
    ...optionalField(record, 'sendCountRemaining', securityCount),
    ...optionalField(record, 'claimCountUsed', securityCount),
    ...optionalField(record, 'claimCountRemaining', securityCount),
    ...optionalField(record, 'usage', securityList(ASSETS.length, readUsage)),
  };
}

function readPermissions(value: unknown): SecurityOverview['permissions'] {
  const entries = Object.entries(securityObject(value));
  // Operations are not compared with a list of known ones, so the service can add some without
  // breaking the app. 32 entries pass, 33 refuse the whole overview.
  const isSound = entries.length <= MAX_OPERATIONS && entries.every(([key]) => OPERATION.test(key));
  if (!isSound) throw securityInvalid();
  return Object.fromEntries(entries.map(([key, entry]) => [key, readPermission(entry)]));
}

/**
 * Serves the permissions by operation and the two within each asset's usage. `reasons` is required
 * but may be empty, and takes up to 32 codes.
 */
function readPermission(value: unknown): SecurityPermission {
  const record = securityObject(value);
  return {
    allowed: securityFlag(record.allowed),
    reasons: securityList(32, securityText(128))(record.reasons),
    ...optionalField(record, 'retryAt', securityTime),
    ...optionalField(record, 'recoveryPath', securityText(256)),
  };
}

function readLimits(value: unknown): SecurityLimits {
  const record = securityObject(value);
  return {
    sendUnitsPerDay: readUnits(record.sendUnitsPerDay),
    claimUnitsPerDay: readUnits(record.claimUnitsPerDay),
    sendPerDay: securityCount(record.sendPerDay),
    claimPerDay: securityCount(record.claimPerDay),
    sendPerMinute: securityCount(record.sendPerMinute),
    claimPerMinute: securityCount(record.claimPerMinute),
  };
}

function readUnits(value: unknown): Partial<Record<SocialWalletAsset, number>> {
  const readAsset = securityChoice(ASSETS);
  const entries = Object.entries(securityObject(value));
  // The key is checked as well as the number: `{ USDT: 5 }` comes back equal, while one unknown
  // asset refuses the whole overview.
  return Object.fromEntries(entries.map(([key, units]) => [readAsset(key), securityCount(units)]));
}

function readUsage(value: unknown): SecurityUsage {
  const record = securityObject(value);
  // Room for 80 characters, since an amount as text is not bound to the range of JavaScript's
  // numbers.
  const readAmount = securityText(80);
  return {
    asset: securityChoice(ASSETS)(record.asset),
    unit: securityText(32)(record.unit),
    sendUsed: readAmount(record.sendUsed),
    sendRemaining: readAmount(record.sendRemaining),
    claimUsed: readAmount(record.claimUsed),
    claimRemaining: readAmount(record.claimRemaining),
    sendPermission: readPermission(record.sendPermission),
    claimPermission: readPermission(record.claimPermission),
  };
}

function readIdentitySigning(value: unknown): { environment: string; address?: string } {
  const record = securityObject(value);
  const environment = securityText(64)(record.environment);
  // Spaces at the ends are refused, not cut off: the environment is later compared with the signed
  // target character by character, so ' live' and 'live' would be two names.
  if (environment === '' || environment.trim() !== environment) throw securityInvalid();
  const { address } = optionalField(record, 'address', securityAddress);
  // Lower case lets `===` compare addresses that differ only in the case of their letters. The
  // recovery address, read by readOptionalAddress, keeps the case it came in.
  return { environment, ...(address !== undefined && { address: address.toLowerCase() }) };
}

/**
 * An empty `requestId` or `reason` passes here, but a review with either one empty is refused
 * before signing.
 */
function readRecovery(value: unknown): SecurityRecovery {
  const record = securityObject(value);
  return {
    requestId: securityText(96)(record.requestId),
    state: securityText(32)(record.state),
    requestedAt: securityTime(record.requestedAt),
    eligibleAt: securityTime(record.eligibleAt),
    reason: securityText()(record.reason),
    deviceId: securityId(record.deviceId),
  };
}

/**
 * '' is let through before securityAddress, which would throw on it.
 */
function readOptionalAddress(value: unknown): string {
  return value === '' ? value : securityAddress(value);
}

function readNetwork(value: unknown): string {
  // '' is allowed as an answer, yet validSecurityNetwork refuses it, so an action cannot be signed
  // while the network is unknown.
  if (value !== '' && !validSecurityNetwork(value)) throw securityInvalid();
  return value;
}
