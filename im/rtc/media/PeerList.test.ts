/*
 * Checks on a running call that PeerList keeps unchanged peers as the same objects and calls its
 * listener just for real changes.
 */
import { PeerList } from './PeerList';
import { hangUpAll, openTalk } from './testing/openCall';

jest.useFakeTimers();
afterEach(hangUpAll);

test('who begins to speak is told anew, nobody else, and what changes nothing is not told', async () => {
  const { room, session } = await openTalk();
  const list = new PeerList(session);
  const listener = jest.fn();
  const end = list.subscribe(listener);
  const [own, friend] = list.get();

  room.send('speakers', { userIds: ['u2'] });
  expect(list.get()[0]).toBe(own);
  expect(list.get()[1]).toEqual({ ...friend, speaking: true });
  // The same speaker again and a mirror state that already holds: the count stays at one.
  room.send('speakers', { userIds: ['u2'] });
  room.send('mirror', { userId: 'u2', mirrored: false });
  expect(listener).toHaveBeenCalledTimes(1);

  end();
  room.send('speakers', { userIds: [] });
  expect(listener).toHaveBeenCalledTimes(1);
});
