/*
 * Stores favourites and stickers on the phone: one JSON record for each user and kind, and a
 * folder with copies of their files. The exported functions reach the record through `inTurn`,
 * which queues work by storage key, checks that the user is still the same and hands over the
 * parsed items. A save then copies the file and writes a new record; sending reads an item and
 * makes a second copy in the cache. Records and files are kept in step: a file goes after its
 * record on removal, and a copy is discarded when its record can't be written.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';
import { keyValue } from '@/platform/key-value/keyValue';
import { createKeyedQueue } from '@/platform/queue/createKeyedQueue';
import { discardFile } from '../../../messaging-kit/discardFile';
import { requireCurrent } from '../../attachments/requireCurrent';
import { typeOfText } from '../favoriteDraft';
import { requireSize, withCopy } from './libraryFiles';
import {
  isKeptKind,
  type LibraryOwner,
  type NativeImLocalLibraryAttachment,
  type NativeImLocalLibraryItem,
  type NativeImLocalLibraryKind,
  parseLibrary,
  writeLibrary,
} from './libraryRecord';

/** What is to be kept. */
export interface NativeImLocalLibraryDraft {
  readonly content: string;
  /** Names the message it is from: nothing is saved of one twice. */
  readonly sourceMessageId?: string;
  /** `uri` names a file to be copied. */
  readonly attachment?: Omit<NativeImLocalLibraryAttachment, 'size' | 'original'>;
}

/** Whether the caller's user still is who they were. */
type IsCurrent = () => boolean;

/**
 * `bytes` limits the sum of all attachments in one library, not a single file. Texts count towards
 * `items` alone.
 */
const NATIVE_IM_LIBRARY_LIMITS = {
  favorites: { items: 500, bytes: 536_870_912 },
  stickers: { items: 200, bytes: 134_217_728 },
} as const satisfies Record<NativeImLocalLibraryKind, object>;

const UNAVAILABLE = 'social.favoriteUnavailable';
const LIMIT_REACHED = 'social.localLibraryLimitReached';

/**
 * Saving and removing read the whole list, then write it back whole. Without turns, two saves
 * could start from the same list and the later write would lose the other's item.
 */
const queueOf = createKeyedQueue();

/** The newest first. */
export async function listNativeImLocalLibrary(
  scope: string,
  kind: NativeImLocalLibraryKind,
  isCurrent: IsCurrent,
): Promise<readonly NativeImLocalLibraryItem[]> {
  // Waits its turn as well, so a list asked for after a save was begun includes what it saved.
  return inTurn(scope, kind, isCurrent, async (_owner, items) => items);
}

/** Gives the new item, or the one that was saved of the same message before. */
export async function saveNativeImLocalLibrary(
  scope: string,
  kind: NativeImLocalLibraryKind,
  draft: NativeImLocalLibraryDraft,
  isCurrent: IsCurrent,
): Promise<NativeImLocalLibraryItem> {
  return inTurn(scope, kind, isCurrent, async (owner, items) => {
    const { sourceMessageId } = draft;
    // Without a message id there is no search, so the same text can be kept again. This comes
    // before the limits: a full library still answers for a message it already has.
    const saved = sourceMessageId && items.find((item) => item.sourceMessageId === sourceMessageId);
    if (saved) return saved;
    if (items.length >= NATIVE_IM_LIBRARY_LIMITS[kind].items) throw new Error(LIMIT_REACHED);
    if (draft.attachment) return saveWithFile(owner, items, draft, draft.attachment, isCurrent);
    // A sticker needs a file, and a favourite without one needs more than blanks.
    if (kind === 'stickers' || !draft.content.trim()) throw new Error(UNAVAILABLE);
    return addItem(owner, items, draft);
  });
}

export async function removeNativeImLocalLibrary(
  scope: string,
  kind: NativeImLocalLibraryKind,
  id: number,
  isCurrent: IsCurrent,
): Promise<void> {
  return inTurn(scope, kind, isCurrent, async (owner, items) => {
    const removed = items.find((item) => item.id === id);
    // With an unknown id `removed` is undefined, so all items stay and no file is touched.
    const left = items.filter((item) => item !== removed);
    // Written before the file is deleted: if writing fails, the file is still there for the record
    // that names it.
    keyValue.set(owner.key, writeLibrary(owner, left));
    if (removed?.attachment)
      await discardFile(removed.attachment.uri, 'native_im_library_remove_file');
  });
}

/** Fails when its file has been lost. */
export async function readNativeImLocalLibraryItem(
  scope: string,
  kind: NativeImLocalLibraryKind,
  id: number,
  isCurrent: IsCurrent,
): Promise<NativeImLocalLibraryItem> {
  // Its turn is over once the list is here, so checking the file's size doesn't hold up other work
  // on the library.
  const items = await listNativeImLocalLibrary(scope, kind, isCurrent);
  const found = items.find((item) => item.id === id);
  if (!found) throw new Error(UNAVAILABLE);
  if (found.attachment) await requireSize(found.attachment.uri, found.attachment.size);
  // Checking the size took time, so the user is checked once more before anything is given out.
  requireCurrent(isCurrent);
  return found;
}

/** A copy that may be sent: the library's own file is never given away. */
export async function prepareNativeImLocalLibraryAttachment(
  scope: string,
  kind: NativeImLocalLibraryKind,
  id: number,
  isCurrent: IsCurrent,
): Promise<NativeImLocalLibraryAttachment> {
  const { attachment } = await readNativeImLocalLibraryItem(scope, kind, id, isCurrent);
  if (!attachment || !files.cacheDirectory) throw new Error(UNAVAILABLE);
  return withCopy({
    ...attachment,
    name: attachment.uri,
    folder: `${files.cacheDirectory}im-library-outgoing/`,
    isCurrent,
    use: (uri) => ({ ...attachment, uri }),
    cleanup: 'native_im_library_send_cleanup',
  });
}

/** Works on what the library holds, after everything that was begun on it before. */
async function inTurn<T>(
  scope: string,
  kind: NativeImLocalLibraryKind,
  isCurrent: IsCurrent,
  work: (owner: LibraryOwner, items: readonly NativeImLocalLibraryItem[]) => Promise<T>,
): Promise<T> {
  requireCurrent(isCurrent);
  const owner = ownerFor(scope, kind);
  return queueOf(owner.key)(async () => {
    // The queue may have taken a while, so the check before it isn't enough.
    requireCurrent(isCurrent);
    const text = keyValue.get(owner.key);
    // No record means an empty library. One that can't be parsed throws before `work` runs, so it
    // is never replaced by a fresh list.
    return work(owner, text ? parseLibrary(text, owner) : []);
  });
}

async function saveWithFile(
  owner: LibraryOwner,
  items: readonly NativeImLocalLibraryItem[],
  draft: NativeImLocalLibraryDraft,
  source: NonNullable<NativeImLocalLibraryDraft['attachment']>,
  isCurrent: IsCurrent,
): Promise<NativeImLocalLibraryItem> {
  // Becomes false for a kind this library doesn't keep, such as a video among stickers. That, an
  // unreadable size and an empty file all fail alike below.
  const size = isKeptKind(source.kind, owner.kind) && (await files.readSize(source.uri));
  if (!size) throw new Error(UNAVAILABLE);
  requireCurrent(isCurrent);
  // Starts from the new file's size, so the limit applies to the library as it would be
  // afterwards. Reaching it exactly is allowed.
  const bytes = items.reduce((sum, { attachment }) => sum + (attachment?.size ?? 0), size);
  if (bytes > NATIVE_IM_LIBRARY_LIMITS[owner.kind].bytes) throw new Error(LIMIT_REACHED);
  // Keeps what follows the last slash of either sort: '../../secret/notes' becomes 'notes'. A name
  // that ends in a slash leaves nothing and becomes 'image'.
  const name = source.name.split(/[/\\]/).at(-1) || 'image';
  return withCopy({
    uri: source.uri,
    size,
    name: source.name,
    folder: owner.directory,
    isCurrent,
    // The record is written inside `use`, so `withCopy` discards the copy if that fails.
    use: (uri) => addItem(owner, items, draft, { ...source, uri, name, size, original: true }),
    cleanup: 'native_im_library_copy_cleanup',
  });
}

/**
 * Has to run within a turn, with the items read in that turn, because it writes the whole list
 * back. It waits for nothing itself.
 */
function addItem(
  owner: LibraryOwner,
  items: readonly NativeImLocalLibraryItem[],
  { content, sourceMessageId }: NativeImLocalLibraryDraft,
  attachment?: NativeImLocalLibraryAttachment,
): NativeImLocalLibraryItem {
  const now = clock.now();
  const text = content.trim();
  // The id is the time, or one above the highest id if the clock hasn't moved on or was set back:
  // at 1000 with a newest id of 1000 it becomes 1001. `createdAt` keeps the real time. Fields left
  // undefined vanish in the JSON, which is how reading tells an item without a file.
  const item = {
    id: Math.max(now, ...items.map(({ id }) => id + 1)),
    itemType: attachment ? 'media' : typeOfText(text),
    content: text,
    mediaUrls: attachment ? [attachment.uri] : [],
    sourceMessageId,
    createdAt: new Date(now).toISOString(),
    attachment,
  } as const;
  // The new item goes in front, which is what keeps lists newest first without sorting.
  keyValue.set(owner.key, writeLibrary(owner, [item, ...items]));
  return item;
}

/**
 * A scope may hold characters that don't suit a path, so its SHA-256 in hex names both key and
 * folder. The plain scope is stored in the record, where reading compares it. Another `kind` gives
 * another key and folder, and so a queue and limits of its own.
 */
function ownerFor(scope: string, kind: NativeImLocalLibraryKind): LibraryOwner {
  if (!scope || !files.documentDirectory) throw new Error('social.localLibraryUnavailable');
  const hash = bytesToHex(sha256(utf8ToBytes(scope)));
  return {
    kind,
    scope,
    key: `native-im-library:v1:${kind}:${hash}`,
    directory: `${files.documentDirectory}native-im-library-v1/${hash}/${kind}/`,
  };
}
