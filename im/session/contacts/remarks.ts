/*
 * Keeps, by own user id, the remarks and tags that a user has given to contacts, and gives screens
 * a snapshot and a way to hear of new ones. Each owner has one holder in a map of this module,
 * filled from the phone's storage when it is first needed. Loads and writes go through the
 * holder's queue, and what the service answers is stored, held and made into a new snapshot before
 * the listeners are called. A scope stands for the session that asks, and a read stops if that
 * session is over.
 */
import {
  type ImContactMetadata,
  type ImContactMetadataChange,
  listAllImContactMetadata,
  MAX_CONTACT_REMARK,
  updateImContactMetadata,
} from '@/im/requests/contacts/contactMetadata';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { ImRequestTimeoutError, imRequestFailureStatus } from '@/im/requests/requestRecovery';
import { clock } from '@/platform/clock/clock';
import { createQueue } from '@/platform/queue/createQueue';
import {
  type ContactRemarks,
  mergeRemarks,
  NO_CONTACT_REMARKS,
  readStoredRemarks,
  storeRemarks,
  withContact,
} from './storedRemarks';

/** What screens show. */
export interface ImContactRemarksSnapshot extends Pick<ContactRemarks, 'remarks' | 'tags'> {
  /** The service has told since the app's start. */
  readonly loaded: boolean;
}

/** Of one messaging session, told from others by its key. */
export interface ImContactRemarksScope extends ImRequestScope {
  readonly key: string;
}

const FRESH_MS = 30_000;
const NOTHING: ImContactRemarksSnapshot = { ...NO_CONTACT_REMARKS, loaded: false };

/** By the own user id. */
const owners = new Map<string, OwnerRemarks>();

/** What is on the phone is there at once. */
export function getImContactRemarks(owner: string): ImContactRemarksSnapshot {
  // The same object is given until `#take` sets another one, which `useSyncExternalStore` needs to
  // find out that nothing has changed.
  return owner === '' ? NOTHING : ofOwner(owner).snapshot;
}

export function subscribeImContactRemarks(owner: string, listener: () => void): () => void {
  if (owner === '') return () => undefined;
  const { listeners } = ofOwner(owner);
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Asks the service, unless it has told the same session within the last half minute. */
export async function loadImContactRemarks(
  owner: string,
  scope: ImContactRemarksScope,
  force = false,
): Promise<void> {
  if (owner === '') return;
  // `#read` checks this once more, as the session may end while the read waits in the queue.
  scope.requireCurrent();
  await ofOwner(owner).load(scope, force);
}

export async function setImContactRemark(
  owner: string,
  userId: string,
  remark: string,
  scope: ImContactRemarksScope,
): Promise<void> {
  // Trimmed before it is measured, so spaces around a remark of just the allowed length do no
  // harm.
  const trimmed = remark.trim();
  if (trimmed.length > MAX_CONTACT_REMARK) throw new Error('Contact remark is too long');
  await change(owner, userId, { remark: trimmed }, scope);
}

export async function setImContactMetadata(
  owner: string,
  userId: string,
  { remark, tags }: Pick<ImContactMetadata, 'remark' | 'tags'>,
  scope: ImContactRemarksScope,
): Promise<void> {
  // Both fields are sent, so after a lost answer both must match before the write counts as saved.
  const metadata = { remark: remark.trim(), tags: tags.map((tag) => tag.trim()) };
  await change(owner, userId, metadata, scope);
}

async function change(
  owner: string,
  userId: string,
  metadata: ImContactMetadataChange,
  scope: ImContactRemarksScope,
): Promise<void> {
  if (owner === '' || userId === '') throw new Error('Contact identity is required');
  await ofOwner(owner).write(userId, metadata, scope);
}

function ofOwner(owner: string): OwnerRemarks {
  // Everybody must get the same holder: a second one for an owner would have its own queue and
  // listeners, and neither would hear of the other's changes.
  const held = owners.get(owner) ?? new OwnerRemarks(owner);
  owners.set(owner, held);
  return held;
}

/** Reads and writes come one after the other, so that none covers what another one has brought. */
class OwnerRemarks {
  readonly listeners = new Set<() => void>();
  snapshot: ImContactRemarksSnapshot;

  readonly #owner: string;
  readonly #run = createQueue();
  #record: ContactRemarks;
  /**
   * The read that waits or runs, for others of the same session to join.
   */
  #reading?: { readonly key: string; readonly done: Promise<void> };
  #lastRead?: { readonly key: string; readonly at: number };

  constructor(owner: string) {
    this.#owner = owner;
    this.#record = readStoredRemarks(owner);
    this.snapshot = toSnapshot(this.#record, false);
  }

  load(scope: ImContactRemarksScope, force: boolean): Promise<void> {
    const { key } = scope;
    // Two screens that open together share one promise, and so one request.
    if (this.#reading?.key === key) return this.#reading.done;
    const done = this.#run(() => this.#read(scope, force)).finally(() => {
      // A load for another session may have taken this place meanwhile, and its entry must stay.
      if (this.#reading?.done === done) this.#reading = undefined;
    });
    this.#reading = { key, done };
    return done;
  }

  write(
    userId: string,
    metadata: ImContactMetadataChange,
    scope: ImContactRemarksScope,
  ): Promise<void> {
    return this.#run(async () => {
      // The service may carry out what seems to fail, and knows more than its answer tells.
      this.#lastRead = undefined;
      try {
        const contact = await updateImContactMetadata(userId, metadata, scope);
        // Only queued work calls `#take`, so the record can't have changed while this request was
        // on its way.
        this.#take(withContact(this.#record, contact));
      } catch (error) {
        // An error is dropped only if the answer was lost and the service's list shows the change.
        // A plain refusal is thrown at once, without another read.
        if (!isUnanswered(error) || !(await this.#isSaved(userId, metadata, scope))) throw error;
      }
    });
  }

  /** The answer may be all that was lost. */
  async #isSaved(
    userId: string,
    { remark, tags }: ImContactMetadataChange,
    scope: ImContactRemarksScope,
  ): Promise<boolean> {
    try {
      // Called directly, as this already runs inside a queued write: going through `load` would
      // wait for a turn that comes only after this one ends.
      await this.#read(scope, true);
    } catch {
      return false;
    }
    const { remarks, tags: heldTags } = this.#record;
    // A field that is not part of the change counts as the same. A cleared remark, '', matches a
    // contact without an entry.
    const isSameRemark = remark === undefined || (remarks.get(userId) ?? '') === remark;
    const isSameTags = tags === undefined || (heldTags.get(userId) ?? []).join() === tags.join();
    return isSameRemark && isSameTags;
  }

  async #read(scope: ImContactRemarksScope, force: boolean): Promise<void> {
    scope.requireCurrent();
    // Judged when its turn comes rather than when it was queued, so a read that ended just before
    // can spare this one.
    if (!force && this.#isFresh(scope)) return;
    const contacts = await listAllImContactMetadata(scope);
    this.#take(mergeRemarks(this.#record, contacts));
    // Set only after the answer is taken: a failed read leaves the remarks as stale as they were.
    this.#lastRead = { key: scope.key, at: clock.now() };
  }

  #isFresh({ key }: ImContactRemarksScope): boolean {
    const last = this.#lastRead;
    // With a read at 0, a load at 29,999 ms is skipped and one at 30,000 ms asks again; another
    // session asks in either case.
    return last?.key === key && clock.now() - last.at < FRESH_MS;
  }

  #take(record: ContactRemarks): void {
    storeRemarks(this.#owner, record);
    this.#record = record;
    this.snapshot = toSnapshot(record, true);
    // Goes through a copy, since a listener may subscribe or unsubscribe while it is called.
    for (const listener of [...this.listeners]) listener();
  }
}

function isUnanswered(error: unknown): boolean {
  // `fetch` rejects with a TypeError when the network fails. With the check below, a 503 counts as
  // unanswered, but a 409, or an error without a status, doesn't.
  const isLost = error instanceof TypeError || error instanceof ImRequestTimeoutError;
  return isLost || (imRequestFailureStatus(error) ?? 0) >= 500;
}

function toSnapshot({ remarks, tags }: ContactRemarks, loaded: boolean): ImContactRemarksSnapshot {
  return { remarks, tags, loaded };
}
