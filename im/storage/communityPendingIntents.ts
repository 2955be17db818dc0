import { utf8ToBytes } from '@noble/hashes/utils.js';
import { parseJson } from '@/api/parseJson';
import { clock } from '@/platform/clock/clock';
import { createQueue } from '@/platform/queue/createQueue';
import { recordStore } from '@/platform/record-store/recordStore';
import { hasShape, isText, type RecordShape } from '../model/recordShape';

/** What is to be written on the service, kept until it is sure whether that was done. */
export interface CommunityPendingIntent {
  readonly version: 1;
  readonly owner: string;
  readonly scope: string;
  /** Goes out with the write, so that the service knows a repeat. */
  readonly id: string;
  readonly payload: unknown;
  readonly createdAt: number;
}

const PREFIX = 'community-pending:v1:';
const MAX_OWNER = 1024;
const MAX_SCOPE = 512;
const MAX_BYTES = 98_304;
/** On the whole phone. */
const MAX_INTENTS = 24;
const GIVES_WAY_AFTER_MS = 30 * 24 * 60 * 60 * 1000;

const inTurn = createQueue();

/** Names whose intents they are: one user's on one service. */
export function communityPendingOwner(origin: string, accountId: string, userId: string): string {
  if (!origin || !accountId || !userId) throw new Error('COMMUNITY_PENDING_OWNER_REQUIRED');
  return JSON.stringify([origin, accountId, userId]);
}

export function loadCommunityPendingIntent(
  owner: string,
  scope: string,
): Promise<CommunityPendingIntent | null> {
  return inTurn(() => read(owner, scope));
}

/** Keeps the payload under a new id; one that is kept already stays as it is, with its id. */
export function reserveCommunityPendingIntent(
  owner: string,
  scope: string,
  { id, payload }: Pick<CommunityPendingIntent, 'id' | 'payload'>,
): Promise<CommunityPendingIntent> {
  return inTurn(async () => {
    const held = await read(owner, scope);
    if (held) {
      if (JSON.stringify(held.payload) === JSON.stringify(payload)) return held;
      throw new Error('COMMUNITY_PENDING_DIFFERENT_INTENT');
    }
    await makeRoom();
    const intent = { version: 1, owner, scope, id, payload, createdAt: clock.now() };
    const text = JSON.stringify(intent);
    if (utf8ToBytes(text).length > MAX_BYTES) throw new Error('COMMUNITY_PENDING_CAPACITY');
    const stored = decode(text, owner, scope);
    const key = keyOf(owner, scope);
    await recordStore.set(key, text);
    if ((await recordStore.get(key)) !== text) throw new Error('COMMUNITY_PENDING_VERIFY_FAILED');
    return stored;
  });
}

/** Does nothing when another intent has taken the place. */
export function clearCommunityPendingIntent(
  owner: string,
  scope: string,
  id: string,
): Promise<void> {
  return inTurn(async () => {
    if ((await read(owner, scope))?.id === id) await remove(keyOf(owner, scope));
  });
}

/** Removes whatever is kept there, even if it can't be read. */
export function discardCommunityPendingIntent(owner: string, scope: string): Promise<void> {
  return inTurn(() => remove(keyOf(owner, scope)));
}

/** Those of one owner, the oldest first. */
export function listCommunityPendingIntents(
  owner: string,
): Promise<readonly CommunityPendingIntent[]> {
  return inTurn(async () => {
    const prefix = ownerPrefix(owner);
    const keys = await recordStore.keys(prefix);
    if (keys.length > MAX_INTENTS) throw new Error('COMMUNITY_PENDING_CAPACITY');
    const records = await recordStore.getMany(keys);
    return [...records]
      .map(([key, text]) => decode(text, owner, decodeURIComponent(key.slice(prefix.length))))
      .sort((one, other) => one.createdAt - other.createdAt);
  });
}

/** What has waited for a month will hardly be sent any more: the oldest of that gives way. */
async function makeRoom(): Promise<void> {
  const keys = await recordStore.keys(PREFIX);
  if (keys.length < MAX_INTENTS) return;
  const ages = [...(await recordStore.getMany(keys))]
    .map(([key, text]) => ({ key, createdAt: createdAtOf(text) }))
    .sort((one, other) => one.createdAt - other.createdAt);
  const [oldest] = ages;
  if (!oldest || clock.now() - oldest.createdAt <= GIVES_WAY_AFTER_MS) {
    throw new Error('COMMUNITY_PENDING_CAPACITY');
  }
  await remove(oldest.key);
}

/** Nothing can be done any more with a record that tells no time. */
function createdAtOf(text: string): number {
  const record = parseJson(text);
  return hasShape(record, { createdAt: Number.isFinite }) ? Number(record.createdAt) : 0;
}

async function read(owner: string, scope: string): Promise<CommunityPendingIntent | null> {
  const text = await recordStore.get(keyOf(owner, scope));
  return text === null ? null : decode(text, owner, scope);
}

async function remove(key: string): Promise<void> {
  await recordStore.remove(key);
  if ((await recordStore.get(key)) !== null) throw new Error('COMMUNITY_PENDING_CLEAR_FAILED');
}

function decode(text: string, owner: string, scope: string): CommunityPendingIntent {
  const shape: RecordShape<CommunityPendingIntent> = {
    version: (version) => version === 1,
    owner: (value) => value === owner,
    scope: (value) => value === scope,
    id: (id) => isText(id) && /^[\w-]{8,128}$/.test(id),
    payload: (payload) => payload !== undefined,
    createdAt: Number.isFinite,
  };
  const record = utf8ToBytes(text).length > MAX_BYTES ? undefined : parseJson(text);
  if (!hasShape(record, shape)) throw new Error('COMMUNITY_PENDING_CORRUPT');
  return record;
}

function keyOf(owner: string, scope: string): string {
  if (!scope || scope.length > MAX_SCOPE) throw new Error('COMMUNITY_PENDING_SCOPE_INVALID');
  return `${ownerPrefix(owner)}${encodeURIComponent(scope)}`;
}

function ownerPrefix(owner: string): string {
  if (!owner || owner.length > MAX_OWNER) throw new Error('COMMUNITY_PENDING_SCOPE_INVALID');
  return `${PREFIX}${encodeURIComponent(owner)}:`;
}
