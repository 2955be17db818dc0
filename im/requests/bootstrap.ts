/*
 * Asks the service who the user is in messaging, then for a lease for the realtime connection, and
 * joins both into one session. The bootstrap answer is reduced to checked fields first, since the
 * lease is compared with its user id. Identity, session owner and base URL are captured before the
 * first request and compared again after each one, so answers for two users never end up in one
 * session. A lease that can't be had is returned as transportError, but a changed identity throws.
 */
import { isRecord } from '@/api/isRecord';
import { getWalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';
import { textOrNone } from '../model/fieldChecks';
import { type ImRecord, recordsIn, toRecord } from './answers';
import { type ImGroupRecord, isGroupRecord } from './groups/groups';
import { captureImRequestIdentity, type ImRequestScope } from './requestIdentity';
import { IM_ROOT } from './requestPath';
import { scopedImRequest } from './scopedImRequest';
import type { ImTransportGrant } from './transportGrant';
import { getTransportSession } from './transportRequests';

const PATH = `${IM_ROOT}/bootstrap`;
const TIMEOUT_MS = 15_000;
const TRANSPORT_PROVIDER = 'wukongim';

/** What the service says nothing of is undefined. */
export interface NativeImPermissions {
  readonly isAdmin?: boolean;
  readonly liveEnabled?: boolean;
  readonly privateCallEnabled?: boolean;
  readonly privateChatEnabled?: boolean;
}

/** Who the user is in messaging, and what is open to them. */
export interface NativeImBootstrapPayload extends ImRecord {
  /** The user's id in chats; "" when the service names none. */
  readonly userId: string;
  readonly socialUid?: string;
  readonly socialHandle?: string;
  readonly publicUid?: string;
  readonly groups: readonly ImGroupRecord[];
  readonly permissions: NativeImPermissions;
  readonly retiredUserIds: readonly string[];
}

export interface NativeImSessionPayload extends NativeImBootstrapPayload {
  /** "" without a transport. */
  readonly token: string;
  readonly appKey?: string;
  readonly transport?: ImTransportGrant;
}

export interface NativeImSession {
  readonly payload: NativeImSessionPayload;
  /** Why there is no transport. */
  readonly transportError?: unknown;
}

export async function getImBootstrap(scope?: ImRequestScope): Promise<NativeImBootstrapPayload> {
  // Without a scope, undefined is handed on to scopedImRequest; getImSession passes its own check
  // instead.
  return parseBootstrap(await scopedImRequest(scope, PATH, { timeout: TIMEOUT_MS }));
}

/** The bootstrap with a lease for the realtime connection; without one, chats can still be shown. */
export async function getImSession(): Promise<NativeImSession> {
  const identity = captureImRequestIdentity(PATH);
  const owner = getWalletCoreSessionOwner();
  const baseUrl = getAppApiBaseUrl();
  // The identity's own check doesn't stand alone: a new session owner or another base URL also
  // makes the answers stale.
  const requireCurrent = () => {
    identity.requireCurrent();
    if (owner !== getWalletCoreSessionOwner() || baseUrl !== getAppApiBaseUrl()) {
      throw new Error('NATIVE_IM_IDENTITY_STALE');
    }
  };

  const bootstrap = await getImBootstrap({ requireCurrent });
  // Unnamed fields of the answer pass through parseBootstrap, so token and transport are
  // overwritten here; without a lease the payload must carry neither.
  const payload = { ...bootstrap, token: '', transport: undefined };
  let transport: ImTransportGrant;
  try {
    transport = await getTransportSession(undefined, requireCurrent);
  } catch (transportError) {
    // The request may have failed because the user changed. That has to throw, or the former
    // user's payload would be returned as a mere lack of transport.
    requireCurrent();
    return { payload, transportError };
  }
  requireCurrent();
  if (transport.provider !== TRANSPORT_PROVIDER) {
    return { payload, transportError: new Error('IM_TRANSPORT_PROVIDER_INVALID') };
  }
  // The payload's user id is "" when the service names none. A lease with "" would then match it,
  // so an empty id is refused before the comparison.
  if (transport.userId === '' || transport.userId !== payload.userId) {
    throw new Error('NATIVE_IM_IDENTITY_STALE');
  }
  const { token, provider } = transport;
  return { payload: { ...payload, token, appKey: provider, transport } };
}

/** Fields that are not named here pass as they come. */
function parseBootstrap(answer: unknown): NativeImBootstrapPayload {
  if (!isRecord(answer)) throw new Error('NATIVE_IM_BOOTSTRAP_INVALID_RESPONSE');
  const { userId, socialUid, socialHandle, publicUid, retiredUserIds } = answer;
  const permissions = toRecord(answer.permissions);
  // The raw fields are spread first so that the checked ones below replace them; the other way
  // round, unchecked values would win.
  return {
    ...answer,
    userId: textOrNone(userId) ?? '',
    socialUid: textOrNone(socialUid),
    socialHandle: textOrNone(socialHandle),
    publicUid: textOrNone(publicUid),
    groups: recordsIn(answer, 'groups').filter(isGroupRecord),
    permissions: {
      isAdmin: flagOrNone(permissions.isAdmin),
      liveEnabled: flagOrNone(permissions.liveEnabled),
      privateCallEnabled: flagOrNone(permissions.privateCallEnabled),
      privateChatEnabled: flagOrNone(permissions.privateChatEnabled),
    },
    retiredUserIds: Array.isArray(retiredUserIds)
      ? retiredUserIds.filter((id) => typeof id === 'string')
      : [],
  };
}

/**
 * A string such as 'yes' or a number counts as not said, not as true.
 */
function flagOrNone(value: unknown): boolean | undefined {
  return typeof value === 'boolean' ? value : undefined;
}
