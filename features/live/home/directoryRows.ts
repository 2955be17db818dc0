/*
 * Flattens the sections of the directory into one list of rows, and works back from the keys on
 * the screen to the rooms that are on air. The two functions share the row keys: what
 * `listLiveDirectoryRows` gives as `key` is what `visibleLiveDirectoryRooms` expects among its
 * visible keys. A carousel is a single row with several rooms, so its visible ids have to be
 * passed separately.
 */
import type { LiveDirectory } from '@/im/model/live/liveDirectory';
import type { ImLiveDirectoryRoom } from '@/im/model/live/liveDirectoryRoom';
import { isOnAir } from '@/im/model/liveRoom';
import type { MessageKey } from '@/ui/i18n/messageKeys';

export type LiveDirectoryRow =
  | {
      readonly kind: 'title';
      readonly key: string;
      readonly titleKey: MessageKey;
      /**
       * Counts rooms, not rows: five followed rooms make one carousel row under a title that says
       * 5.
       */
      readonly count: number;
    }
  | { readonly kind: 'room'; readonly key: string; readonly room: ImLiveDirectoryRoom }
  | {
      readonly kind: 'following';
      readonly key: string;
      readonly rooms: readonly ImLiveDirectoryRoom[];
    }
  | { readonly kind: 'empty'; readonly key: string; readonly messageKey: MessageKey };

interface Filters {
  readonly query: string;
  readonly categoryId: string;
}

/** The directory as one list: each section with its title. */
export function listLiveDirectoryRows(
  directory: LiveDirectory,
  filters: Filters,
): readonly LiveDirectoryRow[] {
  const { live, managed, following, groups, public: open, hasPublicMatches } = directory;
  // A section without rows yields nothing, so no title stands alone.
  const section = (
    id: string,
    titleKey: MessageKey,
    count: number,
    rows: readonly LiveDirectoryRow[],
  ): readonly LiveDirectoryRow[] =>
    rows.length > 0 ? [{ kind: 'title', key: `${id}-title`, titleKey, count }, ...rows] : [];
  const roomRows = (rooms: readonly ImLiveDirectoryRoom[]): readonly LiveDirectoryRow[] =>
    rooms.map((room) => ({ kind: 'room', key: room.id, room }));
  const carousel: readonly LiveDirectoryRow[] =
    following.length > 0 ? [{ kind: 'following', key: 'following', rooms: following }] : [];
  // The message is itself a row, which keeps the public title on the page with a count of 0. If
  // there are public matches after all, the section disappears instead.
  const empty: readonly LiveDirectoryRow[] = hasPublicMatches
    ? []
    : [{ kind: 'empty', key: 'public-empty', messageKey: emptyKeyOf(filters) }];
  // The order here is the order on the page.
  return [
    ...section('live', 'social.homeLiveNow', live.length, roomRows(live)),
    ...section('managed', 'social.liveUpgradeManaged', managed.length, roomRows(managed)),
    ...section('following', 'social.liveUpgradeFollowing', following.length, carousel),
    ...section('groups', 'social.liveUpgradeGroups', groups.length, roomRows(groups)),
    ...section(
      'public',
      'social.liveUpgradePublic',
      open.length,
      open.length > 0 ? roomRows(open) : empty,
    ),
  ];
}

/** The rooms on air that are on the screen, each once. `carousel` holds the ids that the carousel shows. */
export function visibleLiveDirectoryRooms(
  visibleKeys: readonly string[],
  carousel: readonly string[],
  rows: readonly LiveDirectoryRow[],
): readonly string[] {
  const visible = new Set(visibleKeys);
  // Titles and messages add no rooms. The carousel's ids count only while its own row is visible
  // too.
  const rooms = rows.flatMap((row) => {
    if (!visible.has(row.key)) return [];
    if (row.kind === 'room') return [row.room];
    return row.kind === 'following' ? row.rooms.filter(({ id }) => carousel.includes(id)) : [];
  });
  // A room can stand in several sections; the set keeps its id once, at its first place.
  return [...new Set(rooms.filter((room) => isOnAir(room)).map(({ id }) => id))];
}

/**
 * Spaces alone are no search, so the category then decides the message.
 */
function emptyKeyOf({ query, categoryId }: Filters): MessageKey {
  if (query.trim() !== '') return 'social.liveUpgradeSearchEmpty';
  return categoryId === '' ? 'social.liveUpgradePublicEmpty' : 'social.liveCategoryEmpty';
}
