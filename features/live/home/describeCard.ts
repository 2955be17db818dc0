/*
 * Puts together the texts of a room's card from facts that were gathered beforehand. The small
 * functions below each settle one text with its fallbacks, and `describeCard` joins the results
 * into the visible lines and one spoken label. Nothing is fetched or kept, so the same facts and
 * translator give the same card.
 */
import '@/ui/i18n/messages/groupBanners';
import '@/ui/i18n/messages/liveCategories';
import '@/ui/i18n/messages/liveDirectory';
import '@/ui/i18n/messages/messageCards';
import '@/ui/i18n/messages/messagingHome';
import type { ImLiveDirectoryRoom } from '@/im/model/live/liveDirectoryRoom';
import { isOnAir } from '@/im/model/liveRoom';
import { personName } from '@/im/model/personName';
import type { ImRecord } from '@/im/requests/answers';
import type { Translate } from '@/ui/i18n/t';
import { recordText } from '../../messaging-kit/recordText';

export interface CardFacts {
  readonly room: ImLiveDirectoryRoom;
  /** The user's own one whose room it is. */
  readonly group: ImRecord | undefined;
  /** Of the host. */
  readonly profile: ImRecord | undefined;
  /** How many people are there, and how many of them watch, where that is known. */
  readonly onlineCount: number | undefined;
  /**
   * Zero is a known count; undefined means that nobody has told.
   */
  readonly viewerCount: number | undefined;
  readonly categoryName: string | undefined;
}

/** All that a card says. */
export function describeCard(facts: CardFacts, t: Translate) {
  const { room, categoryName } = facts;
  const isLive = isOnAir(room);
  const subtitle = subtitleOf(facts, t);
  const mode = room.broadcastMode === 'video' ? 'social.liveVideoMode' : 'social.liveAudioMode';
  // Missing parts drop out with their separator: without a category the line is mode and
  // visibility with one dot between them.
  const meta = [t(mode), t(visibilityKeyOf(room)), categoryName].filter(Boolean).join(' · ');
  // Being on air goes first, then a pause; whatever else the status may be reads as a waiting
  // room.
  const status = t(
    isLive
      ? 'social.liveNow'
      : room.broadcastStatus === 'paused'
        ? 'social.livePaused'
        : 'social.liveWaitingRoom',
  );
  // Empty for a room that isn't on air, which also leaves it out of the label.
  const audience = isLive ? audienceOf(facts, t) : '';
  // The label speaks the long form of the action, while the button shows the short one.
  const deed = t(room.canHost ? 'social.liveManage' : 'social.liveEnter');
  return {
    subtitle,
    meta,
    status,
    audience,
    action: t(room.canHost ? 'social.liveManageShort' : 'social.liveEnterShort'),
    label: [room.name, subtitle, status, meta, deed, audience].filter(Boolean).join(' · '),
  };
}

/**
 * A group room takes the name from the user's own record, then the one the room carries, then a
 * general word. Other rooms name the host, by id if no name is known.
 */
function subtitleOf({ room, group, profile }: CardFacts, t: Translate): string {
  if (room.type === 'group') {
    return recordText(group, 'name') || room.sourceGroupName || t('social.liveGroup');
  }
  return t('social.liveHostedBy', { name: personName(profile) || room.creatorUserId });
}

/**
 * What is neither public nor for friends is described as visible to the group.
 */
function visibilityKeyOf({ visibility }: ImLiveDirectoryRoom) {
  if (visibility === 'public') return 'social.livePublic';
  return visibility === 'friends' ? 'social.liveFriendsVisible' : 'social.liveGroupVisible';
}

/**
 * Viewers go before people online. With 0 viewers and 5 online the card says 0 viewers, since the
 * test is for undefined and not for a falsy count.
 */
function audienceOf({ onlineCount, viewerCount }: CardFacts, t: Translate): string {
  if (viewerCount !== undefined) return t('social.liveUpgradeViewerCount', { count: viewerCount });
  return onlineCount === undefined
    ? t('social.liveUpgradeOnlineUnknown')
    : t('social.liveUpgradeOnlineCount', { count: onlineCount });
}
