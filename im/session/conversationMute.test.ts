import '@/tools/standin/startStandinForApp';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { applyNativeImConversationMuted } from './conversationMute';

const scope = { requireCurrent: () => undefined };

test('a group that doesn’t keep the switch is as loud as before', async () => {
  const { standin, messaging, userId, close } = await startEngineWorld();
  const me = messaging.people.get(userId);
  const { id: targetId } = messaging.groups.create(me);
  const isMuted = () => messaging.chats.side(me, 'GROUP', targetId).muted;
  const answer = (notificationsMuted: boolean) => {
    const texts = { groupNickname: '', remark: '' };
    const data = { groupId: targetId, ...texts, savedToContacts: false, notificationsMuted };
    const body = { success: true, data, error: null };
    standin.faults.add({ path: '*/preferences', method: 'PUT', status: 200, body, times: 1 });
  };
  const mute = () =>
    applyNativeImConversationMuted({ kind: 'group', targetId, muted: true, scope });

  answer(false);
  await expect(mute()).rejects.toThrow('Group notification preference was not saved');
  expect(isMuted()).toBe(false);
  answer(true);
  await mute();
  expect(isMuted()).toBe(true);
  await close();
});
