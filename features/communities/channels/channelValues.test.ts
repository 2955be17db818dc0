/*
 * Checks that channelChanges returns just the fields that differ and that the given rights cover,
 * with a legacy default channel keeping its audiences.
 */
import { deniedChannelPermissions } from '@/im/model/groups/channelPermissions';
import type { CommunityChannel } from '@/im/model/topics/communityRecords';
import { channelChanges, NEW_CHANNEL } from './channelValues';

const channel = { ...NEW_CHANNEL, title: 'Talk', legacyDefault: false } as CommunityChannel;
/**
 * The title differs from Talk only by its outer spaces, so no case expects it among the changes.
 * Visibility is the same on both sides.
 */
const values = {
  ...NEW_CHANNEL,
  title: ' Talk ',
  description: 'All',
  posting: 'moderators',
} as const;
const profile = { ...deniedChannelPermissions, editProfile: true };
const both = { ...profile, editAccess: true };

test.each([
  ['their name and description', channel, profile, { description: 'All' }],
  ['everything', channel, both, { description: 'All', posting: 'moderators' }],
  ['the own chat of a group', { ...channel, legacyDefault: true }, both, { description: 'All' }],
  ['nothing', channel, deniedChannelPermissions, {}],
])('whoever may edit %s saves only what they changed of it', (_, held, rights, changes) => {
  expect(channelChanges(held, values, rights)).toEqual(changes);
});
