/*
 * Keeps copies of what screens show of groups on the phone, so a group can be drawn before the
 * service answers. The list is read from the record store once and then held in memory; writes run
 * one after another, each storing the whole list and then replacing the one in memory. Copies are
 * cut down to display data when written, and checked and given empty rights when read.
 */
import { isRecord } from '@/api/isRecord';
import { captureError } from '@/api/log/captureError';
import { parseJson } from '@/api/parseJson';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';
import { isAbortError } from '@/im/requests/abortError';
import { type ImGroupContextData, isImGroupContextData } from '@/im/requests/groups/groupContext';
import { clock } from '@/platform/clock/clock';
import { createQueue } from '@/platform/queue/createQueue';
import { recordStore } from '@/platform/record-store/recordStore';

interface ContextCopy {
  readonly key: string;
  readonly updatedAt: number;
  readonly display: Pick<ImGroupContextData, 'group' | 'preferences' | 'announcements'>;
}

type Copies = readonly ContextCopy[];

const STORE_KEY = 'native-im-group-context:v1';
const MAX_COPIES = 100;
/**
 * Fields of a group that may be stored; others are dropped on writing and again on reading.
 */
const DISPLAYED = [
  'id',
  'name',
  'groupNo',
  'description',
  'announcement',
  'portraitUri',
  'memberCount',
  'memberLimit',
];
const NO_RIGHTS = {
  memberInviteConfirmation: false,
  muteAll: false,
  adminOnlyMessages: false,
  canManage: false,
  canDismiss: false,
  canSendMessages: false,
};

/**
 * Seven days: 7 × 24 × 60 × 60 × 1000 ms.
 */
export const CONTEXT_COPY_LIFE_MS = 604_800_000;

/** The oldest first; read once. */
let copies: Promise<Copies> | undefined;
/**
 * Each write reads the list, changes it and stores it whole. Two at once would start from the same
 * list, and the later would drop the other's copy.
 */
const inTurn = createQueue();

/** Names the group of one user of this phone, for a membership scope. */
export function contextCopyKey(membershipScope: string): string {
  const parts = parseJson(membershipScope);
  const isScope =
    Array.isArray(parts) && typeof parts[1] === 'string' && typeof parts[2] === 'string';
  if (!isScope) throw new Error('Invalid group context scope');
  const { accountId, deviceId } = getWalletCoreSessionScope();
  // The order matters: `restore` takes the group's id from index 3, which is `parts[2]` of the
  // scope.
  return JSON.stringify([accountId, deviceId, parts[1], parts[2], getAppApiBaseUrl()]);
}

/** What can be shown of a group before the service tells; it gives the user no rights. */
export async function readContextCopy(
  key: string,
): Promise<{ readonly data: ImGroupContextData; readonly updatedAt: number } | undefined> {
  const copy = (await readCopies()).find((each) => each.key === key);
  const data = copy && restore(copy);
  return data ? { data, updatedAt: copy.updatedAt } : undefined;
}

/**
 * Keeps a copy, or drops it where there is no data. `requireCurrent` stops a write that has been overtaken.
 * Never fails.
 */
export function writeContextCopy(
  key: string,
  data?: ImGroupContextData,
  requireCurrent: () => void = () => {},
): void {
  const write = async () => {
    const held = (await readCopies()).filter((copy) => copy.key !== key);
    // Checked after the waiting in the queue and the reading, just before anything changes. A
    // throw leaves both the store and the list in memory as they were.
    requireCurrent();
    const added = data ? [{ key, updatedAt: clock.now(), display: toDisplay(data) }] : [];
    // A rewritten copy moves to the end, so the ones longest unwritten go first: with 100 others
    // held, a new one makes 101 and the first is cut.
    const next = [...held, ...added].slice(-MAX_COPIES);
    await recordStore.set(STORE_KEY, JSON.stringify(next));
    // Set after the store has taken the list, so a failed write doesn't change what is read.
    copies = Promise.resolve(next);
  };
  inTurn(write).catch((error) => {
    if (!isAbortError(error)) captureError(error, { operation: 'native_im_group_context_persist' });
  });
}

function readCopies(): Promise<Copies> {
  // The promise itself is kept, so readers that come during the load share it. `loadCopies`
  // catches its errors, so a failed read gives an empty list instead of a rejection.
  copies ??= loadCopies();
  return copies;
}

async function loadCopies(): Promise<Copies> {
  try {
    const list = parseJson((await recordStore.getMany([STORE_KEY])).get(STORE_KEY) ?? '');
    return Array.isArray(list) ? list.filter(isCopy).slice(-MAX_COPIES) : [];
  } catch (error) {
    captureError(error, { operation: 'native_im_group_context_restore' });
    return [];
  }
}

function isCopy(value: unknown): value is ContextCopy {
  if (!isRecord(value) || typeof value.key !== 'string' || !isRecord(value.display)) return false;
  const { updatedAt } = value;
  // Without a numeric time the age is NaN, which fails both comparisons below. A time in the
  // future gives a negative age and is dropped too.
  const age = typeof updatedAt === 'number' ? clock.now() - updatedAt : Number.NaN;
  return (
    age >= 0 && age < CONTEXT_COPY_LIFE_MS && restore(value as unknown as ContextCopy) !== null
  );
}

function toDisplay({ group, preferences, announcements }: ImGroupContextData) {
  const shown = Object.entries(group).filter(([name]) => DISPLAYED.includes(name));
  return { group: { ...Object.fromEntries(shown), id: group.id }, preferences, announcements };
}

/**
 * Rebuilds the full context from a copy. The settings come from the key and `NO_RIGHTS`, whatever
 * was stored, and the result has to pass the same check as a context of that group; otherwise it
 * is null.
 */
function restore({ key, display }: ContextCopy): ImGroupContextData | null {
  const parts = parseJson(key);
  const groupId = Array.isArray(parts) ? parts[3] : undefined;
  if (typeof groupId !== 'string') return null;
  const data = { ...display, settings: { groupId, ...NO_RIGHTS } };
  return isImGroupContextData(data, groupId) ? { ...data, ...toDisplay(data) } : null;
}
