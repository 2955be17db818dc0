/*
 * Mutes one group twice in an engine world. The first preferences answer says the group is not
 * muted, so the call must throw and the chat must be unmuted again; the second agrees, and the
 * chat stays muted.
 */
import '@/tools/standin/startStandinForApp';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { applyNativeImConversationMuted } from './conversationMute';

/**
 * The check does nothing, so no request is stopped as out of date.
 */
const scope = { requireCurrent: () => undefined };

test('a group that doesn’t keep the switch is as loud as before', async () => {
  const { faults, messaging, person, createGroup, end } = await startEngineWorld();
  const { id: targetId } = createGroup();
  const isMuted = () => messaging.chats.side(person, 'GROUP', targetId).muted;
  const answer = (notificationsMuted: boolean) => {
    const texts = { groupNickname: '', remark: '' };
    const data = { groupId: targetId, ...texts, savedToContacts: false, notificationsMuted };
    // Both answers report success with status 200, so a refusal can be seen only in
    // notificationsMuted.
    const body = { success: true, data, error: null };
    faults.add({ path: '*/preferences', method: 'PUT', status: 200, body, times: 1 });
  };
  const mute = () =>
    applyNativeImConversationMuted({ kind: 'group', targetId, muted: true, scope });

  answer(false);
  await expect(mute()).rejects.toThrow('Group notification preference was not saved');
  expect(isMuted()).toBe(false);
  answer(true);
  await mute();
  expect(isMuted()).toBe(true);
  await end();
});
