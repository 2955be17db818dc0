/*
 * Holds the rules for changing a channel's audiences, as pure functions that return new values.
 */
import {
  type ChannelAccessPolicy,
  type ChannelAudience,
  isChannelPostSubset,
} from '@/im/model/groups/channelPermissions';

type AudienceMode = ChannelAudience['mode'];

const MODES: readonly AudienceMode[] = ['members', 'moderators', 'titles'];
const MODERATORS: ChannelAudience = { mode: 'moderators', titleIds: [] };

/** Nobody may post who can't read. */
export function postModes(read: ChannelAudience): readonly AudienceMode[] {
  switch (read.mode) {
    case 'members':
      return MODES;
    case 'titles':
      return ['moderators', 'titles'];
    case 'moderators':
      return ['moderators'];
  }
}

/**
 * Only the titles mode keeps its ids; the others must have none.
 */
export function withMode({ titleIds }: ChannelAudience, mode: AudienceMode): ChannelAudience {
  return { mode, titleIds: mode === 'titles' ? titleIds : [] };
}

/**
 * Adds the title or takes it away. The limit isn't checked here; the field locks its rows instead.
 */
export function withTitle(audience: ChannelAudience, titleId: string): ChannelAudience {
  const { titleIds } = audience;
  const isChosen = titleIds.includes(titleId);
  return {
    ...audience,
    titleIds: isChosen ? titleIds.filter((id) => id !== titleId) : [...titleIds, titleId],
  };
}

/** Whoever may post follows whoever may read, so that nobody posts who can't read. */
export function withReaders(
  { read, post }: ChannelAccessPolicy,
  readers: ChannelAudience,
): ChannelAccessPolicy {
  // Compares the titles regardless of order, so a, b equals b, a.
  const areSame =
    read.mode === 'titles' &&
    post.mode === 'titles' &&
    read.titleIds.length === post.titleIds.length &&
    post.titleIds.every((titleId) => read.titleIds.includes(titleId));
  // Equal choices stay equal, even when both are empty.
  if (areSame && readers.mode === 'titles') return { read: readers, post: readers };
  // Posters who no longer all read are replaced as a whole: with b reading, a post by a falls to
  // moderators.
  return { read: readers, post: isChannelPostSubset(readers, post) ? post : MODERATORS };
}
