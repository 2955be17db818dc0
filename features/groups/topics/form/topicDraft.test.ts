/*
 * Covers a draft on its way from the form through storage to the request, and the changes that an
 * edited topic sends.
 */
import { deniedChannelPermissions } from '@/im/model/groups/channelPermissions';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { isTopicDraft, newTopic, topicDraft } from './topicDraft';
import { emptyTopicValues, topicChanges, topicValues } from './topicValues';

const draft = topicDraft({ ...emptyTopicValues(), name: ' Maps ', category: ' ' });

test('a new topic is sent as it was kept, also when an earlier version of the app kept it', () => {
  // The round trip through JSON stands for keeping the draft and reading it back.
  expect(isTopicDraft(JSON.parse(JSON.stringify(draft)))).toBe(true);
  expect(newTopic(draft, 'r')).toMatchObject({ title: 'Maps', governance: { moderatorLimit: 5 } });
  // Without governance and profile it is like a draft from an earlier version: still accepted, but
  // with a limit of 30 instead of the 5 of new ones.
  const { governance, profile, ...old } = draft;
  expect(isTopicDraft(old)).toBe(true);
  expect(newTopic(old, 'r')).toMatchObject({ governance: { moderatorLimit: 30 } });
  const far = { ...profile, portraitUri: `https://${'a'.repeat(128)}` };
  expect(isTopicDraft({ ...draft, profile: far })).toBe(false);
  expect(isTopicDraft({ ...draft, governance: { moderatorLimit: 31 } })).toBe(false);
});

test('only what was changed and may be changed is saved', () => {
  const { title, description, template, access } = draft;
  const topic = { title, description, template, access, categoryName: 'Travel' } as GroupTopic;
  // The name differs from the title only by a blank, so it isn't sent; the template is sent only
  // once editAccess is granted.
  const values = { ...topicValues(topic), name: 'Maps ', category: '', template: 'staff' as const };
  const rights = { ...deniedChannelPermissions, editProfile: true };
  expect(topicChanges(topic, values, rights)).toEqual({ categoryName: '' });
  expect(topicChanges(topic, values, { ...rights, editAccess: true })).toEqual({
    categoryName: '',
    template: 'staff',
  });
});
