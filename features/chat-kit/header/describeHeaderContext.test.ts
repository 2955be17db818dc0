/*
 * Checks the line under the name and the number on the members' button, against the English texts.
 * Most subjects come from one small group whose facts a case can override; the flags of
 * `groupTopics` are tested here too.
 */
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { type GroupTopicLook, groupTopicFlag } from '../groupTopics';
import type { ChatHeaderSubject } from './chatHeaderSubject';
import { countHeaderMembers, describeHeaderContext } from './describeHeaderContext';

// The expected words are English, so the language has to be set before the first case runs.
beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});

/**
 * Has no `memberCount` of its own, which the counting test below relies on.
 */
const TOPIC: GroupTopicLook = {
  title: 'News',
  template: 'announcement',
  access: { read: { mode: 'members' } },
  canRead: true,
};
const group = (facts: Partial<ChatHeaderSubject>): ChatHeaderSubject => ({
  kind: 'group',
  title: 'Hikers',
  memberCount: 3,
  ...facts,
});
const press = () => {};

// Where the title names a topic this line has to tell the group, hence `Hikers` in the last case;
// without a topic the channel's label stands there.
test.each([
  ['nobody knows whether they are online', { kind: 'private', title: 'Mei' } as const, ''],
  ['somebody who isn’t', { kind: 'private', title: 'Mei', online: false } as const, 'Offline'],
  ['an official group', group({ official: true }), '3 members · Official'],
  ['the members have a button that counts them', group({ onShowMembers: press }), ''],
  ['the topic’s name', group({ onToggleChannels: press, channelLabel: '#general' }), '#general'],
  [
    'the group’s name under that of a topic',
    group({ onToggleChannels: press, channelLabel: '#news', channelTopic: TOPIC }),
    'Hikers',
  ],
])('%s', (_name, subject, text) => {
  expect(describeHeaderContext(subject, t)).toBe(text);
});

test('a topic counts its own members, or tells no number', () => {
  expect(countHeaderMembers(group({}))).toBe(3);
  // The group's 3 must not pass for the topic's number.
  expect(countHeaderMembers(group({ channelTopic: TOPIC }))).toBeUndefined();
  expect(countHeaderMembers(group({ channelTopic: { ...TOPIC, memberCount: 2 } }))).toBe(2);
  expect(
    countHeaderMembers(group({ channelTopic: { ...TOPIC, memberCount: -1 } })),
  ).toBeUndefined();
});

test('only the code of a country has a flag', () => {
  expect(['JP', 'jp', 'JPN', undefined].map(groupTopicFlag)).toEqual(['🇯🇵', '', '', '']);
});
