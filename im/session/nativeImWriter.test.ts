/*
 * Tests the writer together with a real store, looking at what screens get from the snapshot and
 * at what the writer itself holds. The cases cover batches, the conversation list made from groups
 * and stored rows, the older service's chats, and the staleness of captured sessions. Each test
 * opens a store of its own, so no state passes between them.
 */
import { receivedMessage } from '../model/testing/messageFixtures';
import { firstNativeImState } from './firstNativeImState';
import { createNativeImStore } from './nativeImStore';
import { createNativeImWriter } from './nativeImWriter';
import { captureNativeImSession, isNativeImSessionCurrent } from './sessionCapture';
import { messagingPayload } from './testing/signIn';

function open() {
  const store = createNativeImStore(firstNativeImState());
  const listener = jest.fn();
  store.subscribe(listener);
  return { store, listener, writer: createNativeImWriter(store) };
}

test('screens see a batch as one change, and nothing when nothing changed', () => {
  const { store, listener, writer } = open();
  // Both values equal those of the first state, so the write ends before it opens a batch.
  writer.write({ connection: 'idle', error: null });
  expect(listener).not.toHaveBeenCalled();

  writer.batch(() => {
    writer.write({ connection: 'connected' });
    writer.setMessages(new Map([['private:you', [receivedMessage()]]]));
    // The function gets the state as written so far, so `error` becomes "connected" although
    // screens still see "idle".
    writer.write(({ connection }) => ({ error: connection }));
    expect(store.getSnapshot().connection).toBe('idle');
  });
  expect(listener).toHaveBeenCalledTimes(1);
  expect(store.getSnapshot()).toMatchObject({ connection: 'connected', error: 'connected' });
  expect(store.getSnapshot().messages.size).toBe(1);
});

test('the list shows a row for each group the user is in, which the stored list keeps out', () => {
  const { store, writer } = open();
  writer.write({ groups: [{ id: 'g1' }, { id: 'g2' }] });
  expect(store.getSnapshot().conversations.map(({ key }) => key)).toEqual(['group:g1', 'group:g2']);
  // While the ids were undefined both groups had rows; now g1 loses its row, though it is still
  // among the groups.
  writer.setConfirmedGroupIds(new Set(['g2']));
  expect(store.getSnapshot().conversations.map(({ key }) => key)).toEqual(['group:g2']);
  expect(writer.getSdkConversations()).toEqual([]);

  const { conversations } = store.getSnapshot();
  writer.write({ connection: 'connected' });
  // The connection plays no part in the list, so the same array must stay and screens that compare
  // by identity needn't render again.
  expect(store.getSnapshot().conversations).toBe(conversations);
});

test('the older service’s chats stand in the list of their owner, but not in what is stored', () => {
  const { store, writer } = open();
  const chat = { unreadCount: 0, mentionCount: 0, pinned: false, hasLegacyHistory: true };
  const old = (kind: 'group' | 'private', targetId: string) =>
    ({ ...chat, key: `${kind}:${targetId}`, kind, targetId }) as const;
  writer.write({ payload: messagingPayload('me'), groups: [{ id: 'g1', name: 'New' }] });
  writer.setConfirmedGroupIds(new Set(['g1']));
  // A stored row that is hidden. It must also keep out the older service's chat with the same key,
  // which is why "private:removed" is missing from the expected keys.
  writer.setSdkConversations([{ ...old('private', 'removed'), hiddenAt: 5 }]);
  writer.setLegacyLists({
    owner: { scopeKey: '', imUserId: 'me' },
    conversations: [old('group', 'g0'), old('private', 'you'), old('private', 'removed')],
    groups: [
      { id: 'g0', name: 'Old' },
      { id: 'g1', name: 'Old' },
    ],
  });
  const keys = () => store.getSnapshot().conversations.map(({ key }) => key);
  expect(keys()).toEqual(['group:g0', 'group:g1', 'private:you']);
  // Where both services know a group, the newer record wins: g1 stays "New", and just g0 is added
  // from the older lists.
  expect(store.getSnapshot().groups.map(({ name }) => name)).toEqual(['New', 'Old']);
  expect([writer.getState().groups.length, writer.getSdkConversations().length]).toEqual([1, 1]);
  // The older lists belong to "me". With another user in the payload they are left out, though
  // nobody cleared them, and g1 remains from the groups.
  writer.write({ payload: messagingPayload('another') });
  expect(keys()).toEqual(['group:g1']);
});

test('work that began in another session, or in none, is never current', () => {
  const { store, writer } = open();
  // Taken once and used throughout, because the writer changes the refs inside this object rather
  // than replacing it.
  const { session } = store.getSnapshot();
  expect(captureNativeImSession(session)).toBeNull();
  expect(isNativeImSessionCurrent(session, null)).toBe(false);

  writer.write({ payload: messagingPayload('me') });
  const capture = captureNativeImSession(session);
  expect(isNativeImSessionCurrent(session, capture)).toBe(true);
  writer.write({ payload: messagingPayload('you') });
  expect(isNativeImSessionCurrent(session, capture)).toBe(false);
  // The user is the captured one again, so it is the raised generation that must make the capture
  // stale.
  writer.write({ payload: messagingPayload('me') });
  writer.raiseGeneration();
  expect(isNativeImSessionCurrent(session, capture)).toBe(false);
});
