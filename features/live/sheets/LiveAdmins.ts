/*
 * Holds the member list of a group together with the ids of those who are admins of its live room.
 * Members arrive page by page, and the admins come along with the first page only. Loading and
 * changes run through SheetWork, which also supplies the busy and error state.
 */
import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import type { listImGroupMemberPage } from '@/im/requests/groups/members';
import type { listImLiveRoomAdmins, updateImLiveRoomAdmin } from '@/im/requests/live/audience';
import { IDLE_WORK, SheetWork, type SheetWorkState } from './SheetWork';
import { textsIn } from './textsIn';

interface LiveAdminsState extends SheetWorkState {
  readonly members: readonly ImGroupMember[];
  readonly adminIds: readonly string[];
  readonly page: number;
  readonly hasMore: boolean;
  readonly search: string;
}

interface LiveAdminsPorts {
  readonly isCurrent: () => boolean;
  readonly listMembers: typeof listImGroupMemberPage;
  readonly listAdmins: typeof listImLiveRoomAdmins;
  readonly update: typeof updateImLiveRoomAdmin;
}

const PAGE_SIZE = 40;
const EMPTY: LiveAdminsState = {
  ...IDLE_WORK,
  members: [],
  adminIds: [],
  page: 1,
  hasMore: false,
  search: '',
};

/** Who helps to run a group's room. */
export class LiveAdmins extends SheetWork<LiveAdminsState> {
  constructor(
    private readonly room: {
      readonly id: string;
      readonly groupId: string;
      readonly ownerId: string;
    },
    private readonly ports: LiveAdminsPorts,
  ) {
    super(EMPTY, ports.isCurrent);
  }

  /** Each opening begins anew. */
  open(): void {
    // Clearing comes first: load reads the search text from the state, so the old search would
    // otherwise be used again.
    this.change(EMPTY);
    void this.load(1);
  }

  /**
   * Only stores the text; nothing is requested until submitSearch.
   */
  readonly setSearch = (search: string): void => this.change({ search });

  readonly submitSearch = (): void => {
    if (!this.getState().isLoading) void this.load(1);
  };

  readonly loadMore = (): void => {
    // Ignored while a load runs, so quick repeated calls don't ask for the same page twice.
    if (!this.getState().isLoading) void this.load(this.getState().page + 1);
  };

  readonly toggle = async (userId: string): Promise<void> => {
    const { id, groupId, ownerId } = this.room;
    // The owner's standing can't be toggled; the call ends without a request or an error.
    if (userId === ownerId) return;
    await this.changeUser(userId, 'social.liveAdminUpdateFailed', async () => {
      const isAdmin = this.getState().adminIds.includes(userId);
      await this.ports.update(id, groupId, userId, !isAdmin);
      if (!this.isCurrent()) return;
      // The list is read again after the wait, as it may have changed meanwhile. From a and b,
      // toggling b leaves a, while toggling c gives a, b and c.
      const others = this.getState().adminIds.filter((adminId) => adminId !== userId);
      this.change({ adminIds: isAdmin ? others : [...others, userId] });
    });
  };

  private load(page: number): Promise<void> {
    const { id, groupId } = this.room;
    const query = this.getState().search.trim();
    return this.loadLatest(async () => {
      const [found, admins] = await Promise.all([
        this.ports.listMembers(groupId, page, PAGE_SIZE, query),
        page === 1 ? this.ports.listAdmins(id, groupId) : undefined,
      ]);
      // The first page replaces the list and later ones extend it. If a new member shifts somebody
      // from page 1 to page 2, that person is already held and isn't added twice.
      const held = page === 1 ? [] : this.getState().members;
      const known = new Set(held.map(({ userId }) => userId));
      return {
        members: [...held, ...found.members.filter(({ userId }) => !known.has(userId))],
        page: found.page,
        hasMore: found.hasMore,
        ...(admins && { adminIds: textsIn(admins.map(({ userId }: ImRecord) => userId)) }),
      };
    });
  }
}
