/*
 * Works out the words under a chat's name and the number for the members' button, both from the
 * same subject and without state. Both treat a topic marked `legacyDefault` as the group itself.
 */
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingKit';
import { isCount } from '@/im/requests/answers';
import type { Translate } from '@/ui/i18n/t';
import type { ChatHeaderSubject } from './chatHeaderSubject';

/** The line under the name. */
export function describeHeaderContext(subject: ChatHeaderSubject, t: Translate): string {
  const { kind, title, online, official, memberCount, channelLabel, channelTopic } = subject;
  if (subject.onToggleChannels && channelLabel) {
    return channelTopic && !channelTopic.legacyDefault ? title : channelLabel;
  }
  if (kind === 'private') {
    if (online === undefined) return '';
    return t(online ? 'social.online' : 'social.presenceOffline');
  }
  // Left out where the members' button already shows the count.
  const members =
    memberCount === undefined || subject.onShowMembers
      ? ''
      : t('groupTopicProfile.members', { count: memberCount });
  return [members, official ? t('groupTopicProfile.official') : ''].filter(Boolean).join(' · ');
}

/** On the button that shows the members; undefined for no count that could be right. */
export function countHeaderMembers(subject: ChatHeaderSubject): number | undefined {
  const { channelTopic, memberCount } = subject;
  const isTopic = channelTopic !== undefined && !channelTopic.legacyDefault;
  // A topic without a count doesn't borrow the group's: in a group of 3 it gives undefined, while
  // the group's own chat falls back to 3.
  const count = channelTopic?.memberCount ?? (isTopic ? undefined : memberCount);
  return isCount(count) ? count : undefined;
}
