/*
 * Drives the surface store directly, without React, and reads the results from its snapshots.
 * Chats are named by a short target id, from which both the surface key and the route key are
 * made. Revisions count up from 1 across the whole store, so the second chat opened has revision
 * 2. Fake timers stand in for the wait until a chat expires.
 */
import type { NavigationProp, ParamListBase } from 'expo-router/react-navigation';
import {
  createNativeImChatSurfaceStore,
  findChatBackdrop,
  nativeImChatSurfaceKey,
} from './chatSurfaces';

const ROUTE = {
  context: {
    route: { key: 'r', name: 'chat', params: undefined },
    navigation: {} as NavigationProp<ParamListBase>,
  },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};
const chat = (targetId: string) => ({ kind: 'private', targetId }) as const;
const keyOf = (targetId: string) => nativeImChatSurfaceKey(chat(targetId));

function start() {
  const store = createNativeImChatSurfaceStore('user');
  // The store's methods are closures that don't use "this", so they can be spread here and taken
  // apart in the tests.
  return {
    ...store,
    open: (id: string, selected = true) =>
      store.attach(chat(id), { ...ROUTE, routeKey: `route ${id}`, selected }),
    get: (id: string) => store.getSnapshot().find(({ key }) => key === keyOf(id)),
    /** The targets, the one on top last. */
    order: () => store.getSnapshot().map(({ props }) => props.targetId),
  };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('going back to the chat before shows it as it was; a third chat takes the place of the oldest', () => {
  const { open, get, order, ready, detach } = start();
  open('a');
  ready(keyOf('a'), 1);
  open('b');
  expect(get('a')?.binding?.selected).toBe(false);
  detach(keyOf('b'), 'route b');
  open('a');
  expect(order()).toEqual(['b', 'a']);
  expect(get('a')).toMatchObject({ revision: 1, ready: true, binding: { selected: true } });
  // From b, a the new chat makes b, a, c, of which the last two stay: b goes, although it was
  // opened after a had first been.
  open('c');
  expect(order()).toEqual(['a', 'c']);
  // A chat that isn't held yet is ignored until its route is in front.
  open('new', false);
  expect(order()).toEqual(['a', 'c']);
});

test('the chat before is seen behind the next one only until that is ready', () => {
  const { open, ready, getSnapshot, detach } = start();
  open('a');
  expect(findChatBackdrop(getSnapshot())).toBeUndefined();
  ready(keyOf('a'), 1);
  open('b');
  expect(findChatBackdrop(getSnapshot())?.props.targetId).toBe('a');
  ready(keyOf('b'), 2);
  expect(findChatBackdrop(getSnapshot())).toBeUndefined();
  open('c');
  // Opening c has pushed out a, so b is the only candidate, and without a binding it no longer
  // counts.
  detach(keyOf('b'), 'route b');
  expect(findChatBackdrop(getSnapshot())).toBeUndefined();
});

test('only time that the user waits in front of a chat counts, and a retry makes another chat of it', () => {
  const { open, get, foreground, retry, ready, select } = start();
  open('a');
  jest.advanceTimersByTime(2000);
  foreground(false);
  jest.advanceTimersByTime(9000);
  foreground(true);
  // The 2000 ms from before don't carry over: coming back starts a full 3000, so 2999 isn't enough
  // and one more is.
  jest.advanceTimersByTime(2999);
  expect(get('a')?.expired).toBe(false);
  jest.advanceTimersByTime(1);
  expect(get('a')?.expired).toBe(true);

  select(keyOf('a'), 'route a', false);
  // Does nothing, as the chat isn't selected; the revision stays 1.
  retry(keyOf('a'));
  expect(get('a')?.revision).toBe(1);
  select(keyOf('a'), 'route a', true);
  retry(keyOf('a'));
  expect(get('a')).toMatchObject({ revision: 2, expired: false });
  // A late report from the screen that the retry replaced, hence ignored.
  ready(keyOf('a'), 1);
  expect(get('a')?.ready).toBe(false);
  ready(keyOf('a'), 2);
  jest.advanceTimersByTime(9000);
  expect(get('a')).toMatchObject({ ready: true, expired: false });
});

test('a route that another one has followed can’t let go of the chat', () => {
  const { open, get, attach, detach } = start();
  open('a');
  attach(chat('a'), { ...ROUTE, routeKey: 'second', selected: true });
  // The binding now belongs to 'second', so the key of the earlier route no longer matches.
  detach(keyOf('a'), 'route a');
  expect(get('a')?.binding).toEqual({ routeKey: 'second', selected: true });
});

test('a chat opened at a message is another one than the plain chat', () => {
  expect(nativeImChatSurfaceKey({ ...chat('a'), openChannels: false })).toBe(keyOf('a'));
  expect(nativeImChatSurfaceKey({ ...chat('a'), messageId: 'm' })).not.toBe(keyOf('a'));
  // Left-out fields become null and keep their places, so a value can't pass for that of its
  // neighbour.
  expect(keyOf('a')).toBe('["private","a",null,null,null,null,null,false]');
});
