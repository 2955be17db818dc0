import '@/tools/standin/startStandinForApp';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { createLiveAudience } from './liveAudience';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
});
afterAll(() => world.end());

test('only rooms on the screen are counted, whatever fails for another one', async () => {
  const { live, friend } = world.messaging;
  const rooms = ['One', 'Two', 'Three', 'Four'].map((name) => live.start(friend.person, name));
  const ids = rooms.map(({ id }) => id);
  const [one = '', two = ''] = ids;
  const audience = createLiveAudience();
  const isValid = () => true;
  // No room has the id 'gone', so load rejects, yet the four others are still asked and kept.
  audience.setVisible([...ids, 'gone']);
  await expect(audience.load(isValid)).rejects.toThrow();
  expect([...audience.getSnapshot().keys()].sort()).toEqual([...ids].sort());

  const late = audience.load(isValid);
  audience.setVisible([two]);
  await late;
  expect([...audience.getSnapshot().keys()]).toEqual([two]);

  // Two viewers among one active user is refused, and the count held for that room goes, too.
  if (rooms[1]) rooms[1].audience = { active: 1, viewers: 2 };
  await expect(audience.load(isValid)).rejects.toThrow('Invalid live room presence');
  expect(audience.getSnapshot().has(two)).toBe(false);
  expect(audience.getSnapshot().has(one)).toBe(false);
});
