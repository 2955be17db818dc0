/*
 * Sorts live rooms into the five lists of the directory. Each room is first tested against the
 * lists it could stand in, then against the search text, and is put into every list that fits. A
 * second pass goes through the lists by rank and keeps a room just where it appears first. The
 * filter at the end picks the groups the user may host for, from the group records alone.
 */
import { isOnAir } from '../liveRoom';
import type { ImLiveDirectoryRoom } from './liveDirectoryRoom';

type Rooms = readonly ImLiveDirectoryRoom[];
type Record = Readonly<globalThis.Record<string, unknown>>;

/** Each room stands in one of the lists. */
export interface LiveDirectory {
  readonly live: Rooms;
  readonly managed: Rooms;
  readonly following: Rooms;
  readonly groups: Rooms;
  readonly public: Rooms;
  /** Some rooms are for everybody, though they may all stand in another list. */
  readonly hasPublicMatches: boolean;
}

interface LiveDirectoryInput {
  readonly rooms: Rooms;
  /** The user's own. */
  readonly groups: readonly (Record & { readonly id: string })[];
  /** By user id. */
  readonly profiles: ReadonlyMap<string, Record>;
  readonly userId: string;
  readonly query: string;
  /** Narrows the rooms for everybody; empty for all. */
  readonly categoryId?: string;
}

/**
 * The order is the rank: a room that fits several lists ends up in the earliest one.
 */
const SECTIONS = ['live', 'managed', 'following', 'groups', 'public'] as const;
type Section = (typeof SECTIONS)[number];

export function buildLiveDirectory(input: LiveDirectoryInput): LiveDirectory {
  const { rooms, profiles, userId, categoryId = '' } = input;
  // An empty query is found in any text, so it lets every room through.
  const sought = input.query.trim().toLocaleLowerCase();
  const groupNames = new Map(input.groups.map(({ id, name }) => [id, textOf(name)]));
  const lists: globalThis.Record<Section, ImLiveDirectoryRoom[]> = {
    live: [],
    managed: [],
    following: [],
    groups: [],
    public: [],
  };
  let hasPublicMatches = false;

  for (const room of rooms) {
    if (room.broadcastStatus === 'ended') continue;
    const { type, creatorUserId, sourceGroupIds } = room;
    // The user's own personal room never counts as followed, even if the service says so.
    const isIn: globalThis.Record<Exclude<Section, 'live'>, boolean> = {
      managed: room.canHost,
      following: type === 'personal' && room.followedByViewer && creatorUserId !== userId,
      groups: type === 'group' && sourceGroupIds.some((id) => groupNames.has(id)),
      public: room.visibility === 'public' && (!categoryId || room.categoryId === categoryId),
    };
    const sections = SECTIONS.filter((section) => section !== 'live' && isIn[section]);
    // Being on air is not enough: a live room that fits none of the other lists is left out as
    // well.
    if (sections.length === 0) continue;
    const host = profiles.get(creatorUserId);
    const text = [
      room.name,
      room.sourceGroupName,
      ...sourceGroupIds.map((id) => groupNames.get(id) ?? ''),
      textOf(host?.nickname),
      textOf(host?.name),
    ].join(' ');
    if (!text.toLocaleLowerCase().includes(sought)) continue;
    // Set after the search and the category have had their say, but before repeats are dropped, so
    // it can be true with an empty public list.
    hasPublicMatches ||= isIn.public;
    // A room on air goes to the live list instead of the others, not in addition to them.
    for (const section of isOnAir(room) ? (['live'] as const) : sections) lists[section].push(room);
  }

  const seen = new Set<string>();
  // Depends on being called in the order of SECTIONS, because each call marks its ids as seen for
  // the later ones. A managed and public room is thus taken by managed and dropped from public. An
  // id that comes twice in one list is kept once.
  const take = (section: Section) => {
    const list = lists[section];
    // The newest come first, except among managed rooms, which keep the order of the input.
    if (section !== 'managed') list.sort((one, other) => other.startTime - one.startTime);
    return list.filter(({ id }) => !seen.has(id) && seen.add(id));
  };
  // In the order in which a room prefers to stand.
  const [live = [], managed = [], following = [], groups = [], open = []] = SECTIONS.map(take);
  return { live, managed, following, groups, public: open, hasPublicMatches };
}

/** The groups for which the user may go on air, as far as the app knows. */
export function liveDirectoryHostGroups<Group extends Record>(
  groups: readonly Group[],
): readonly Group[] {
  // A missing status counts as open, but a missing role does not count as owner.
  return groups.filter(
    ({ official, role, status }) => official !== true && role === 'owner' && status !== 'closed',
  );
}

function textOf(value: unknown): string {
  return typeof value === 'string' ? value : '';
}
