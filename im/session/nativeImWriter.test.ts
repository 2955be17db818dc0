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
  writer.write({ connection: 'idle', error: null });
  expect(listener).not.toHaveBeenCalled();

  writer.batch(() => {
    writer.write({ connection: 'connected' });
    writer.setMessages(new Map([['private:you', [receivedMessage()]]]));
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
  writer.setConfirmedGroupIds(new Set(['g2']));
  expect(store.getSnapshot().conversations.map(({ key }) => key)).toEqual(['group:g2']);
  expect(writer.getSdkConversations()).toEqual([]);

  const { conversations } = store.getSnapshot();
  writer.write({ connection: 'connected' });
  expect(store.getSnapshot().conversations).toBe(conversations);
});

test('work that began in another session, or in none, is never current', () => {
  const { store, writer } = open();
  const { session } = store.getSnapshot();
  expect(captureNativeImSession(session)).toBeNull();
  expect(isNativeImSessionCurrent(session, null)).toBe(false);

  writer.write({ payload: messagingPayload('me') });
  const capture = captureNativeImSession(session);
  expect(isNativeImSessionCurrent(session, capture)).toBe(true);
  writer.write({ payload: messagingPayload('you') });
  expect(isNativeImSessionCurrent(session, capture)).toBe(false);
  writer.write({ payload: messagingPayload('me') });
  writer.raiseGeneration();
  expect(isNativeImSessionCurrent(session, capture)).toBe(false);
});
