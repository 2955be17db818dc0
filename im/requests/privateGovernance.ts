/*
 * Carries the permissions, message requests, privacy settings, removals and history clearing of
 * private chats to the service. Paths are built in `call`, and the answers about permissions,
 * requests and privacy are checked by the parsers of the records module before they are returned.
 * A change carries a request id that the caller supplies, and decisions and privacy changes also
 * name the version they are based on.
 */
import { clock } from '@/platform/clock/clock';
import { type ImRecord, toRecord } from './answers';
import { type ImRequestOptions, imRequest } from './imRequest';
import {
  type ImPrivateGovernance,
  type ImPrivatePrivacy,
  type ImPrivateRequest,
  type ImPrivateRequestPage,
  parsePrivateGovernance,
  parsePrivatePrivacy,
  parsePrivateRequestPage,
} from './privateGovernanceRecords';
import { IM_ROOT } from './requestPath';

export type ImPrivateRequestView = 'pending' | 'ignored';

/** All changes carry the id of `privateGovernanceRequestId`: the same id again means the same change. */
interface PrivateChange {
  readonly requestId: string;
}

export interface ImPrivateDecision extends PrivateChange {
  readonly targetUserId: string;
  readonly action: 'allow' | 'ignore' | 'revoke';
  /** The `permissionVersion` that the user saw. */
  readonly expectedVersion: number;
}

/**
 * `version` is left out because a change sends the version it started from, as `expectedVersion`,
 * and gets the current one back in the answer.
 */
export interface ImPrivatePrivacyChange extends PrivateChange, Omit<ImPrivatePrivacy, 'version'> {
  /** The `version` that the user saw. */
  readonly expectedVersion: number;
}

export interface ImPrivateRemoval extends PrivateChange {
  readonly targetUserId: string;
  readonly action: 'remove' | 'undo';
  /** Of the removal that is undone. */
  readonly removedAt?: string;
}

export async function getImPrivateGovernance(userId: string): Promise<ImPrivateGovernance> {
  return parsePrivateGovernance(await call('governance', { searchParams: { userId } }));
}

export async function decideImPrivateGovernance(
  decision: ImPrivateDecision,
): Promise<ImPrivateGovernance> {
  return parsePrivateGovernance(
    await call('governance/decision', { method: 'POST', json: decision }),
  );
}

export async function listImPrivateRequestPage(
  view: ImPrivateRequestView = 'pending',
  cursor?: string,
): Promise<ImPrivateRequestPage> {
  // Spreading `false` adds nothing, so the first page is asked for without a `cursor` parameter.
  const searchParams = { view, ...(cursor !== undefined && { cursor }) };
  return parsePrivateRequestPage(await call('requests', { searchParams }));
}

export async function listImPrivateRequests(
  view?: ImPrivateRequestView,
): Promise<readonly ImPrivateRequest[]> {
  // Gives the first page only and drops its cursor; whoever needs more has to use
  // `listImPrivateRequestPage`. An undefined `view` falls back to "pending" there.
  return (await listImPrivateRequestPage(view)).requests;
}

export async function getImPrivatePrivacy(): Promise<ImPrivatePrivacy> {
  return parsePrivatePrivacy(await call('privacy'));
}

export async function setImPrivatePrivacy(
  privacy: ImPrivatePrivacyChange,
): Promise<ImPrivatePrivacy> {
  return parsePrivatePrivacy(await call('privacy', { method: 'PUT', json: privacy }));
}

/** Gives `removedAt`, `undoUntil` and `serverNow`, as date texts. */
export async function changeImPrivateRemoval(removal: ImPrivateRemoval): Promise<ImRecord> {
  return toRecord(await call('conversations/removal', { method: 'POST', json: removal }));
}

/** Gives `clearedAt`, up to which the history is gone. */
export async function clearImPrivateHistory(
  request: PrivateChange & { readonly targetUserId: string },
): Promise<ImRecord> {
  return toRecord(await call('history/clear', { method: 'POST', json: request }));
}

/**
 * Joins the time and up to ten random digits, both in base 36; `slice(2, 12)` cuts off the leading
 * "0.". With the clock at 1000 and a random 0.5 the id is `private-rs-i`. Each call reads the
 * clock and draws anew, so a caller that repeats a change must keep the first id.
 */
export function privateGovernanceRequestId(): string {
  return `private-${clock.now().toString(36)}-${Math.random().toString(36).slice(2, 12)}`;
}

function call(path: string, options?: ImRequestOptions): Promise<unknown> {
  return imRequest(`${IM_ROOT}/private/${path}`, options);
}
