import '@/tools/standin/startStandinForApp';
import '@/ui/i18n/messages/contactRecommendation';
import '@/ui/i18n/messages/messagingHome';
import { conversationKey } from '@/im/model/conversationKey';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import type { NativeImState } from '@/im/session/nativeImState';
import { messagingPayload } from '@/im/session/testing/signIn';
import { httpRequests } from '@/platform/http/http.node';
import type { Person } from '@/tools/standin/messaging/people/People';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { initI18n } from '@/ui/i18n/i18n';
import { ContactRecommendation } from './ContactRecommendation';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  initI18n();
  world = await startEngineWorld();
});
afterAll(() => world.end());

/**
 * Enters the page and waits for the first load. If a uid is given, the subject's user id is left
 * out, so that the card has to be found through the code.
 */
async function recommend(partners: readonly Person[], uid?: string) {
  const subject = world.messaging.people.add('Subject');
  const sendText = jest.fn<ReturnType<NativeImState['sendText']>, unknown[]>(async () => true);
  const state: NativeImState = {
    ...firstNativeImState(),
    payload: messagingPayload(world.userId),
    conversations: partners.map(({ userId: targetId }) => ({
      key: conversationKey('private', targetId),
      kind: 'private',
      targetId,
      unreadCount: 0,
      mentionCount: 0,
      pinned: false,
    })),
    sendText,
  };
  const recommendation = new ContactRecommendation({
    userId: uid ? undefined : subject.userId,
    uid,
    // The same state object each time: a test that needs other chats has to call recommend again.
    readState: () => state,
    isCurrent: () => true,
  });
  const leave = recommendation.enter();
  await world.until(() => !recommendation.getState().loading);
  const names = () => [...recommendation.getState().candidates.values()].map(({ name }) => name);
  return { recommendation, subject, sendText, names, leave };
}

test('chat partners come first, those who are followed after them page by page, nobody who is blocked', async () => {
  const { people, relationships } = world.messaging;
  const [partner, both, blocked] = ['Partner', 'Both', 'Blocked'].map((name) => people.add(name));
  relationships.block(world.person, blocked as Person);
  relationships.follow(world.person, both as Person);
  relationships.follow(world.person, blocked as Person);
  // With Both and Blocked this makes 72 people followed. The first page takes 50, and the other
  // 22, the last of the loop among them, need a second one.
  for (let index = 0; index < 70; index += 1) {
    relationships.follow(world.person, people.add(`Followed ${index}`));
  }
  // Both is a chat partner and followed, so the test can see that the later page of followed
  // people doesn't move them. The user's own id is in the list to show that it is left out.
  const chats = [both, blocked, partner, world.person] as Person[];
  const { recommendation, names } = await recommend(chats);
  expect(names().slice(0, 2)).toEqual(['Both', 'Partner']);
  expect(names()).not.toContain('Blocked');
  expect(names()).not.toContain(world.person.nickname);
  expect(names()).not.toContain('Followed 69');
  // Counts all such requests in the shared list, which nothing here empties, so a test placed
  // before this one would raise the numbers.
  const pages = () => httpRequests.filter(({ url }) => url.includes('/social/following')).length;
  expect(pages()).toBe(1);
  // The second call finds loading already true and returns, which is why only one more page is
  // requested.
  await Promise.all([recommendation.loadMore(), recommendation.loadMore()]);
  expect(names()).toContain('Followed 69');
  expect(pages()).toBe(2);
});

test('the card goes out once, to somebody who is offered, and not after the user has left', async () => {
  const partner = world.messaging.people.add('Partner');
  const { recommendation, subject, sendText, leave } = await recommend([partner]);
  expect(await recommendation.send('somebody')).toBe(false);
  // Both calls start before the first has finished, so the second is turned away.
  const sent = await Promise.all([1, 2].map(() => recommendation.send(partner.userId)));
  expect(sent).toEqual([true, false]);
  const card = expect.objectContaining({ uid: subject.publicUid, name: 'Subject' });
  const text = expect.stringContaining(subject.publicUid);
  expect(sendText.mock.calls).toEqual([['private', partner.userId, text, undefined, card]]);
  // This call reaches the mock and fails there, which makes it the second of the two calls counted
  // at the end. The attempt after leaving never gets that far.
  sendText.mockRejectedValueOnce(new Error('NETWORK_LOST'));
  expect(await recommendation.send(partner.userId)).toBe(false);
  expect(recommendation.getState()).toMatchObject({ busy: false, error: expect.any(String) });
  leave();
  expect(await recommendation.send(partner.userId)).toBe(false);
  expect(sendText).toHaveBeenCalledTimes(2);
});

// Without a card the load stops before it looks for candidates, and the error tells the user why
// the page is empty.
test('a code of nobody offers nobody', async () => {
  const { recommendation } = await recommend([], 'P00000000');
  expect(recommendation.getState()).toMatchObject({ card: undefined, error: expect.any(String) });
});
