import '@/tools/standin/startStandinForApp';
import { advanceClock } from '@/platform/clock/clock.node';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { requestNativeImGroupJoin } from './joinGroup';

/**
 * Called through an arrow function, as jest lifts the mock above this declaration; the name has to
 * begin with mock for that.
 */
const mockPause = jest.fn<Promise<void>, [number]>();
jest.mock('@/platform/clock/delay', () => ({ delay: (time: number) => mockPause(time) }));

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());
beforeEach(() => {
  // Each pause moves the clock on by its length, so the deadline draws nearer as it would in use.
  mockPause.mockReset().mockImplementation(async (time) => advanceClock(time));
});

function joinNewGroup(joinPolicy: 'open' | 'approval') {
  const { groups, friend } = world.messaging;
  const group = groups.create(friend.person, { name: 'Hikers', visibility: 'public', joinPolicy });
  const seen: string[] = [];
  const status = requestNativeImGroupJoin(
    group.id,
    'available',
    { requireCurrent: () => {} },
    () => seen.push('syncing'),
    (record) => seen.push(`joined ${record?.id ?? 'some group'}`),
  );
  return { group, seen, status };
}

test('an open group is joined at once, another one after an approval', async () => {
  const open = joinNewGroup('open');
  expect([await open.status, open.seen]).toEqual(['joined', [`joined ${open.group.id}`]]);
  const guarded = joinNewGroup('approval');
  expect([await guarded.status, guarded.seen]).toEqual(['pending', []]);
});

test('a join that takes its time is looked after, until it is settled or takes too long', async () => {
  const { desk } = world.messaging;
  desk.holdsJoins = true;
  const slow = joinNewGroup('open');
  expect([await slow.status, slow.seen]).toEqual(['syncing', ['syncing']]);
  // Ten looks have nine pauses between them. At 2 seconds each that makes 18, so the number of
  // looks ends the wait before the 20-second deadline.
  expect(mockPause).toHaveBeenCalledTimes(9);

  // The join is finished during the first pause, so the second look finds it settled. That look
  // brings no group record, hence "some group".
  mockPause.mockImplementation(async () => desk.finishJoins());
  const late = joinNewGroup('open');
  expect([await late.status, late.seen]).toEqual(['joined', ['syncing', 'joined some group']]);
  desk.holdsJoins = false;
});
