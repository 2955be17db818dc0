/*
 * Turns security state into JSON-ready objects: the overview of an account, its devices and
 * sessions, single log records and recoveries awaiting a decision. The functions keep no state of
 * their own; times come in as epoch milliseconds and leave as ISO strings, and the session passed
 * in decides which device or session counts as current. Optional parts are spread in
 * conditionally, so they are absent instead of undefined. A pending recovery is described both in
 * the overview and as a review, with the same wait of one day, so the two must stay in step.
 */
import type { Session } from '../../wallet-core/deviceProof';
import type { Person } from '../people/People';
import {
  MONEY_OPERATIONS,
  SECURITY_ACTIONS,
  type SecurityAccount,
  type SecurityRecord,
  type SecurityRequest,
} from './SecurityAccount';
import { type Review, type SecurityCenter, socialAccountIdOf } from './SecurityCenter';

/**
 * In milliseconds, 86,400,000. The overview divides it by 1000 to state cooldowns of 86,400
 * seconds, while recovery times add it as it is.
 */
const DAY = 24 * 60 * 60_000;
/**
 * The same object stands for each permitted action, so it must not be changed in place.
 */
const ALLOWED = { allowed: true, reasons: [] };

export const NETWORK = '127.0.0.0/24';
export const ENVIRONMENT = 'standin';

export type Asking = {
  center: SecurityCenter;
  person: Person;
  session: Session;
  /** Which may sign for the person. */
  address: string | undefined;
  hasMoney: boolean;
};

const iso = (time: number) => new Date(time).toISOString();

export function describeOverview(
  { center, person, session, address, hasMoney }: Asking,
  acceptedRequest?: SecurityRequest,
) {
  const account = center.accountOf(person);
  // Without money, the money operations have no entry at all, which differs from an entry that
  // says they are refused.
  const permissions = Object.fromEntries([
    ...[...SECURITY_ACTIONS, ...(hasMoney ? MONEY_OPERATIONS : [])].map((action) => {
      const refusal = center.refusalOf(action, account, session);
      if (!refusal) return [action, ALLOWED];
      const { reason, retryAt } = refusal;
      // A falsy retryAt is left out, so a refusal that no waiting will lift carries its reason
      // alone.
      return [action, { allowed: false, reasons: [reason], ...(retryAt && { retryAt }) }];
    }),
  ]);
  const { recovery } = account;
  return {
    socialAccountId: String(socialAccountIdOf(person)),
    version: account.version,
    frozen: account.isFrozen,
    currentDeviceState: account.deviceOf(session).state,
    permissions,
    limits: {
      sendUnitsPerDay: { USDT: 100_000, BNB: 2_000_000 },
      claimUnitsPerDay: { USDT: 100_000 },
      sendPerDay: 50,
      claimPerDay: 100,
      sendPerMinute: 5,
      claimPerMinute: 10,
    },
    deviceCooldownSeconds: DAY / 1000,
    recoveryCooldownSeconds: DAY / 1000,
    unread: account.records.filter(({ read }) => !read).length,
    historyStartsAt: '2026-01-01T00:00:00Z',
    ...(acceptedRequest && { acceptedRequest }),
    identitySigning: { environment: ENVIRONMENT, ...(address && { address }) },
    recoverySigningAddress: '',
    ...(account.freezeReason && { freezeReason: account.freezeReason }),
    currentNetwork: NETWORK,
    ...(recovery && {
      recovery: {
        requestId: recovery.requestId,
        state: 'pending',
        requestedAt: iso(recovery.askedAt),
        eligibleAt: iso(recovery.askedAt + DAY),
        reason: recovery.reason,
        deviceId: recovery.deviceId,
      },
    }),
    canReviewRecovery: center.reviewers.has(person),
  };
}

export function describeDevices(account: SecurityAccount, session: Session) {
  // The account keeps one time for a device, seenAt, so first seen, last seen and eligible are
  // always equal. A device in another state than "trusted" has no trustedAt.
  return account.devices.map(({ deviceId, accountId, state, model, seenAt }) => ({
    deviceId,
    accountId,
    state,
    current: deviceId === session.deviceId,
    firstSeenAt: iso(seenAt),
    lastSeenAt: iso(seenAt),
    eligibleAt: iso(seenAt),
    ...(state === 'trusted' && { trustedAt: iso(seenAt) }),
    os: 'Android 16',
    model,
    appVersion: '2.6.0',
    metadataSource: 'client_reported',
  }));
}

export function describeSessions(account: SecurityAccount, session: Session) {
  return account.sessions.map(({ sessionId, deviceId, state, since }) => ({
    sessionId,
    deviceId,
    state,
    current: sessionId === session.sessionId,
    createdAt: iso(since),
    lastSeenAt: iso(since),
  }));
}

export function describeRecord(record: SecurityRecord, session: Session) {
  // These defaults fill in only for undefined; an explicit empty string stays as it is.
  const { id, kind, result = 'success', reason = '', deviceId, sessionId, at, read } = record;
  const { model = 'Phone', targetDeviceId } = record;
  return {
    id,
    kind,
    result,
    reason,
    deviceId,
    sessionId,
    at: iso(at),
    ip: '127.0.0.1',
    ipSource: 'direct',
    os: 'Android 16',
    model,
    appVersion: '2.6.0',
    authMethod: 'wallet',
    metadataSource: 'client_reported',
    location: 'unknown',
    read,
    currentDevice: deviceId === session.deviceId,
    currentSession: sessionId === session.sessionId,
    actorRole: 'device',
    ...(targetDeviceId && { targetDeviceId }),
  };
}

/**
 * Built from the same askedAt as the recovery in the overview: one asked for at noon UTC becomes
 * eligible at noon UTC the next day.
 */
export function describeReview({ person, requestId, askedAt, reason, evidenceRef }: Review) {
  return {
    targetSocialAccountId: String(socialAccountIdOf(person)),
    requestId,
    state: 'pending',
    requestedAt: iso(askedAt),
    eligibleAt: iso(askedAt + DAY),
    reason,
    evidenceRef,
  };
}
