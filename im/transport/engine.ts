import { ImConnectionStatus } from '@/im/model/imEnums';
import type { NativeImSessionPayload } from '@/im/requests/bootstrap';
import { invalidateAllImPrivateBlocks, prewarmImPrivateBlocks } from '@/im/requests/privateBlocks';
import { createQueue } from '@/platform/queue/createQueue';
import {
  isImConnected,
  resetImConnectionStatus,
  updateImConnectionStatus,
} from './connectionStatus';
import { requestImTransportResync } from './controls';
import {
  currentImOwner,
  historyOwnerOf,
  ImEngineOwner,
  requireImOwner,
  setCurrentImOwner,
} from './engineOwner';
import type { RealtimeClientStatus } from './KeptConnection';
import {
  joinTransportChatroom,
  leaveTransportChatroom,
  resetImLiveChatrooms,
} from './liveChatrooms';
import { fetchGrant, hasLeaseEnded } from './realtimeGrant';
import { messageIndex } from './rememberMessage';
import { type OnImMessage, routeEnvelope } from './routeEnvelope';

/** For whom the engine works, and the lease to connect with. */
export type ImEnginePayload = Pick<NativeImSessionPayload, 'userId' | 'transport'>;

export interface ImEngineListeners {
  readonly onConnectionStatus: (status: ImConnectionStatus) => void;
  readonly onMessage: OnImMessage;
}

const CONNECTION_STATUSES: Readonly<Record<RealtimeClientStatus, ImConnectionStatus>> = {
  CONNECTED: ImConnectionStatus.CONNECTED,
  CONNECTING: ImConnectionStatus.CONNECTING,
  KICKED: ImConnectionStatus.KICKED_OFFLINE_BY_OTHER_CLIENT,
  DISCONNECTED: ImConnectionStatus.NETWORK_UNAVAILABLE,
  CONNECT_FAILED: ImConnectionStatus.NETWORK_UNAVAILABLE,
};

const inTurn = createQueue();
/** Counts the disconnects: what was asked for before one must not bring the engine back. */
let generation = 0;
let listeners: ImEngineListeners | null = null;

/** Later listeners take the place of earlier ones; a change of the user leaves them. */
export function installImListeners(next: ImEngineListeners): void {
  listeners = next;
}

/** Has the engine work for this user. For the same one as before nothing changes. */
export function prepareImEngine({ userId }: ImEnginePayload): Promise<void> {
  const askedIn = generation;
  return inTurn(async () => {
    if (askedIn !== generation) throw new Error('NATIVE_IM_IDENTITY_STALE');
    const historyOwner = historyOwnerOf(userId);
    const owner = currentImOwner();
    if (owner?.userId === userId && owner.historyOwner === historyOwner) return;
    replaceOwner(new ImEngineOwner(userId, historyOwner));
  });
}

/** Resolves once messages arrive. Callers that come meanwhile wait for the same connection. */
export async function connectImEngine(payload: ImEnginePayload): Promise<void> {
  await prepareImEngine(payload);
  const owner = requireImOwner(payload.userId);
  if (isImConnected()) return;
  owner.connecting ??= connect(owner, payload).finally(() => {
    owner.connecting = null;
  });
  await owner.connecting;
  owner.requireCurrent();
}

export function disconnectImEngine(): void {
  generation += 1;
  listeners = null;
  replaceOwner(null);
}

export function isImReady(userId: string): boolean {
  return currentImOwner()?.userId === userId && isImConnected();
}

export function isImConnecting(userId: string): boolean {
  const owner = currentImOwner();
  return owner?.userId === userId && owner.connecting !== null;
}

export function getImSessionUserId(): string | null {
  return currentImOwner()?.userId ?? null;
}

export async function joinImLiveChatroom(roomId: string): Promise<void> {
  requireImOwner();
  await joinTransportChatroom(roomId);
}

/** Works after a disconnect, too. */
export async function leaveImLiveChatroom(roomId: string): Promise<void> {
  await leaveTransportChatroom(roomId);
}

function replaceOwner(next: ImEngineOwner | null): void {
  const last = currentImOwner();
  setCurrentImOwner(next);
  last?.end();
  resetImConnectionStatus();
  resetImLiveChatrooms();
  messageIndex.clear();
}

async function connect(owner: ImEngineOwner, { transport }: ImEnginePayload): Promise<void> {
  if (transport?.userId !== owner.userId) throw new Error('IM_TRANSPORT_SESSION_MISSING');
  let grant = transport;
  if (hasLeaseEnded(transport)) {
    // First: without another lease the connection that still tries must go on.
    grant = await fetchGrant(owner.signal);
    owner.requireCurrent();
    if (grant.userId !== owner.userId) throw new Error('IM_TRANSPORT_IDENTITY_STALE');
    if (isImConnected()) return;
  }
  invalidateAllImPrivateBlocks();
  prewarmImPrivateBlocks(owner.userId);
  let wasConnected = false;
  await owner.session.connect(
    grant,
    (envelope) => {
      if (owner.isCurrent()) routeEnvelope(owner, envelope, listeners?.onMessage);
    },
    (status) => {
      if (!owner.isCurrent()) return;
      updateImConnectionStatus(CONNECTION_STATUSES[status]);
      listeners?.onConnectionStatus(CONNECTION_STATUSES[status]);
      if (status !== 'CONNECTED') return;
      // Who was blocked while there was no connection is unknown.
      if (wasConnected) invalidateAllImPrivateBlocks();
      wasConnected = true;
      prewarmImPrivateBlocks(owner.userId);
      requestImTransportResync('connected');
    },
    () => owner.isCurrent(),
    () => {
      if (owner.isCurrent()) disconnectImEngine();
    },
  );
}
