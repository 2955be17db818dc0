import type { ImConversationType } from '@/im/model/imEnums';

/** One conversation as one owner sees it: accounts, devices, users and environments share nothing. */
export interface ImHistoryScope {
  readonly owner: string;
  readonly type: ImConversationType;
  /** The other person, or the group. */
  readonly target: string;
}

/** How far the changes of a group's history were followed. */
export interface ImGroupHistoryPosition {
  /** The server's; empty when the group has to be read from its head. */
  readonly cursor: string;
  /** Messages up to this number were cleared. It never falls. */
  readonly clearSequence: number;
  /** Whether more changes follow the cursor. */
  readonly hasMore: boolean;
}

export interface ImGroupHistoryChanges extends ImGroupHistoryPosition {
  readonly deletedIds: readonly string[];
}

/** Whether the caller still wants its result; false undoes the work. */
export type IsCurrent = () => boolean;

export interface SavePageOptions {
  /** The group's position as of the newest page. */
  readonly groupHead?: ImGroupHistoryChanges & { readonly current: IsCurrent };
  /** For an empty newest page: what was sent up to this time is gone from the server. */
  readonly emptyBefore?: number;
  /** Whether the page reaches the beginning of the conversation; told by its length when unset. */
  readonly exhausted?: boolean;
}
