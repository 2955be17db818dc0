/*
 * Holds the state of one group's announcements and carries out changes to them. `open` loads the
 * list and follows changes made elsewhere; public changes go through `#write`, which checks
 * rights, lets one run at a time, and reads the list again afterwards, also on failure. Methods
 * answer true or false and leave the error in the state instead of throwing. Creating takes more
 * care than the rest: a request whose answer was lost is remembered in `#doubt`, and the next
 * attempt with the same text first looks whether it went through.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { type ImGroupAnnouncement, readGroupAnnouncements } from '@/im/model/groups/announcements';
import { abortError } from '@/im/requests/abortError';
import {
  createImGroupAnnouncement,
  deleteImGroupAnnouncement,
  type ImAnnouncementText,
  reorderImGroupAnnouncements,
  updateImGroupAnnouncement,
} from '@/im/requests/groups/announcements';
import { isDefiniteRefusal } from '@/im/requests/groups/isDefiniteRefusal';
import { changeGroupRecord } from '@/im/session/groups/changeGroupRecord';
import { invalidateGroupData } from '@/im/session/groups/groupChanges';
import {
  invalidateNativeImGroupContext,
  readNativeImGroupContext,
  subscribeNativeImGroupContext,
} from '@/im/session/groups/groupContext';
import { readGroupNow } from '@/im/session/groups/readGroupNow';
import { watchGroupChanges } from '@/im/session/groups/watchGroupChanges';
import type { NativeImState } from '@/im/session/nativeImState';
import { LatestWork } from '@/platform/queue/LatestWork';
import { legacyAnnouncementOf, maySeeDrafts } from './announcementRights';

interface GroupAnnouncementsState {
  readonly items: readonly ImGroupAnnouncement[];
  /**
   * True from construction until the first reading ends; readings set off by `watchGroupChanges`
   * don't raise it again.
   */
  readonly loading: boolean;
  readonly busy: boolean;
  /** As it came. */
  readonly error: unknown;
}

interface GroupAnnouncementsPorts {
  readonly groupId: string;
  readonly membershipScope: string;
  readonly isCurrent: () => boolean;
  readonly readAccount: () => NativeImState;
}

/** What an editor changes of an announcement that stands. */
export type AnnouncementChange = Partial<ImAnnouncementText> & { readonly id: number };

/** One that the service may have taken, though its answer never came. */
interface DoubtfulCreation {
  readonly text: ImAnnouncementText;
  /**
   * The ids listed before the first attempt. Without them, an older announcement with the same
   * words would pass for the new one.
   */
  readonly knownIds: ReadonlySet<number>;
}

/** The announcements of one group; one change is made at a time. */
export class GroupAnnouncements extends StateHolder<GroupAnnouncementsState> {
  readonly #ports: GroupAnnouncementsPorts;
  readonly #loads = new LatestWork();
  /**
   * Outlives the failed `save`, so that the next press can be compared with it; cleared once a
   * creation succeeds or is definitely refused.
   */
  #doubt?: DoubtfulCreation;

  constructor(ports: GroupAnnouncementsPorts) {
    const context = readNativeImGroupContext(ports.membershipScope);
    // What is already held for the group is shown at once, while `loading` tells that a reading is
    // still to come.
    const items = readGroupAnnouncements(context?.data.announcements ?? []);
    super({ items, loading: true, busy: false, error: null });
    this.#ports = ports;
  }

  /** Follows the group until the screen calls what this gives. */
  readonly open = (): (() => void) => {
    const { membershipScope } = this.#ports;
    void this.reload();
    const stops = [
      subscribeNativeImGroupContext((changed, { announcements }) => {
        if (changed === membershipScope) {
          this.change({ items: readGroupAnnouncements(announcements) });
        }
      }),
      watchGroupChanges(membershipScope, () => void this.#read()),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  };

  readonly reload = async (): Promise<void> => {
    if (!this.#ports.isCurrent()) return;
    this.change({ loading: true, error: null });
    await this.#read();
  };

  save(announcement: ImAnnouncementText | AnnouncementChange): Promise<boolean> {
    return this.#write('native_im_group_announcement_save', () =>
      'id' in announcement ? this.#edit(announcement) : this.#create(announcement),
    );
  }

  remove(id: number): Promise<boolean> {
    return this.#write('native_im_group_announcement_delete', () =>
      deleteImGroupAnnouncement(this.#ports.groupId, id),
    );
  }

  /** Among what is published. */
  async move(id: number, by: 1 | -1): Promise<boolean> {
    const ids = this.getState()
      .items.filter(({ status }) => status === 'active')
      .map((item) => item.id);
    // With ids [4, 7], moving 7 by -1 gives [7, 4]. An unknown id needs its own check: its index
    // is -1, so a move by 1 would take the first id for its neighbour.
    const index = ids.indexOf(id);
    const neighbour = ids[index + by];
    if (index === -1 || neighbour === undefined) return false;
    ids[index] = neighbour;
    ids[index + by] = id;
    return this.#write('native_im_group_announcement_order', () =>
      reorderImGroupAnnouncements(this.#ports.groupId, ids),
    );
  }

  /** Makes the group's one old text an announcement like the others. */
  async importLegacy(title: string): Promise<boolean> {
    const content = this.#legacyText();
    if (!content) return false;
    return this.#write('native_im_group_announcement_import', async () => {
      // Created before the old text is cleared, so a failure here loses nothing. It calls
      // `#create` and not `save`, which would be turned down because this write has already set
      // `busy`.
      await this.#create({ title, content, status: 'active', expiresAt: null });
      try {
        await this.#clearLegacy();
      } catch (error) {
        // The new announcement stands by now, so a failed cleanup is logged and the import still
        // counts as done; the old text may remain.
        captureError(error, { operation: 'native_im_group_announcement_import_cleanup' });
      }
    });
  }

  async removeLegacy(): Promise<boolean> {
    if (!this.#legacyText()) return false;
    return this.#write('native_im_group_announcement_legacy_delete', () => this.#clearLegacy());
  }

  async #read(): Promise<void> {
    const { groupId, membershipScope, isCurrent } = this.#ports;
    const isWanted = this.#loads.begin(isCurrent);
    const requireCurrent = () => {
      if (!isWanted()) throw abortError('IM announcement scope changed');
    };
    try {
      // A fresh context is used without a request, which is why `#write` invalidates before it
      // reads again.
      const held = readNativeImGroupContext(membershipScope);
      const { announcements } = held?.fresh
        ? held.data
        : await readGroupNow(groupId, membershipScope, { requireCurrent });
      if (isWanted()) {
        this.change({ items: readGroupAnnouncements(announcements), loading: false, error: null });
      }
    } catch (error) {
      // A reading that is no longer wanted leaves the state alone, and its abort isn't logged as a
      // failure.
      if (!isWanted()) return;
      captureError(error, { operation: 'native_im_group_announcements_load' });
      this.change({ error, loading: false });
    }
  }

  async #write(operation: string, work: () => Promise<unknown>): Promise<boolean> {
    const { groupId, membershipScope, isCurrent, readAccount } = this.#ports;
    // No await lies between this check and setting `busy`, so a second press in the meantime gets
    // false and sends nothing.
    if (this.getState().busy || !isCurrent() || !maySeeDrafts(readAccount(), groupId)) return false;
    this.change({ busy: true, error: null });
    try {
      await work();
      if (!isCurrent()) return false;
      invalidateGroupData(membershipScope, ['announcements']);
      await this.reload();
      return isCurrent();
    } catch (error) {
      if (!isCurrent()) return false;
      captureError(error, { operation });
      // It may have been done all the same.
      invalidateNativeImGroupContext(membershipScope);
      // `#read` and not `reload`, which would do nothing but raise `loading` and clear the error
      // first.
      await this.#read();
      // Set after the reading, because a successful one resets `error` to null and the user would
      // not learn that the change failed.
      this.change({ error });
      return false;
    } finally {
      this.change({ busy: false });
    }
  }

  /** The service only takes the whole, so the rest is read just before: somebody else may have changed it. */
  async #edit({ id, ...changes }: AnnouncementChange): Promise<void> {
    // Looked up in a new reading, not in the state, so that fields left out of `changes` keep what
    // others have just written.
    const standing = (await this.#readNow()).find((item) => item.id === id);
    if (!standing) throw new Error('social.groupAnnouncementUnavailable');
    const { title, content, status, expiresAt } = standing;
    // Keys present in `changes` win, even with an undefined value, so callers leave out what
    // wasn't touched.
    const text = { title, content, status, expiresAt, ...changes };
    // Checked on the merged text: the form may have been complete while somebody emptied the
    // standing content.
    if (text.status === 'active' && !(text.title && text.content)) {
      throw new Error('social.groupAnnouncementRequired');
    }
    await updateImGroupAnnouncement(this.#ports.groupId, id, text);
  }

  /** Who presses again after a lost answer must not announce it to everybody twice. */
  async #create(text: ImAnnouncementText): Promise<void> {
    // Another text isn't a repeat and is created in its own right.
    const doubt = this.#doubt && isSameText(this.#doubt.text, text) ? this.#doubt : undefined;
    const isDone = doubt !== undefined && (await this.#stands(doubt));
    // A repeat keeps the ids of the first attempt. Taken anew, they could include the very
    // announcement whose answer was lost, and it would no longer be recognised.
    if (!isDone) await this.#createNow(doubt ?? { text, knownIds: this.#knownIds() });
    this.#doubt = undefined;
  }

  async #createNow(creation: DoubtfulCreation): Promise<void> {
    try {
      await createImGroupAnnouncement(this.#ports.groupId, creation.text);
    } catch (error) {
      const isRefused = isDefiniteRefusal(error);
      // A definite refusal means that nothing was created; after any other failure it may exist.
      this.#doubt = isRefused ? undefined : creation;
      // If the announcement is found, the failure is dropped and the creation counts as done. If
      // the check itself fails, the first error is the one thrown.
      if (isRefused || !(await this.#stands(creation).catch(() => false))) throw error;
    }
  }

  async #stands({ text, knownIds }: DoubtfulCreation): Promise<boolean> {
    // With known ids {1}, an item 2 with the same text counts as the creation; item 1 doesn't,
    // whatever it says.
    return (await this.#readNow()).some((item) => !knownIds.has(item.id) && isSameText(item, text));
  }

  async #readNow(): Promise<readonly ImGroupAnnouncement[]> {
    const { groupId, membershipScope, isCurrent } = this.#ports;
    const requireCurrent = () => {
      if (!isCurrent()) throw abortError('IM announcement scope changed');
    };
    const { announcements } = await readGroupNow(groupId, membershipScope, { requireCurrent });
    return readGroupAnnouncements(announcements);
  }

  async #clearLegacy(): Promise<void> {
    const { groupId, membershipScope, isCurrent, readAccount } = this.#ports;
    const listed = readAccount().groups.find(({ id }) => id === groupId);
    const requireCurrent = () => {
      if (!isCurrent()) throw abortError('IM announcement scope changed');
    };
    const group = { groupId, membershipScope, listed };
    await changeGroupRecord(group, { announcement: '' }, { requireCurrent });
    // The old text is read from the account, so without this it would still be offered after it
    // was cleared.
    await readAccount().refresh();
  }

  #knownIds(): ReadonlySet<number> {
    return new Set(this.getState().items.map(({ id }) => id));
  }

  #legacyText(): string {
    return legacyAnnouncementOf(this.#ports.readAccount(), this.#ports.groupId);
  }
}

/**
 * Expiry is compared as a moment, since the same time can be written differently: "08:00:00Z" and
 * "08:00:00.000Z" match. Null matches null alone.
 */
function isSameText(one: ImAnnouncementText, other: ImAnnouncementText): boolean {
  const expiryOf = ({ expiresAt }: ImAnnouncementText) =>
    expiresAt === null ? null : Date.parse(expiresAt);
  return (
    one.title === other.title &&
    one.content === other.content &&
    one.status === other.status &&
    expiryOf(one) === expiryOf(other)
  );
}
