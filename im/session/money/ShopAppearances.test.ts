/*
 * Runs the real appearance keeper and its cache against a service, clock and app state that the
 * test controls. Requests are collected instead of answered, so a test can answer them late, fail
 * them or change the world in between. Two clocks are at work: fake timers drive the batching,
 * while `world.now` decides what has expired.
 */
import { PLAIN_APPEARANCE, type ShopAppearance } from '@/im/model/money/shopRecords';
import type { ImRequestIdentity } from '@/im/requests/requestIdentity';
import { ShopAppearances } from './ShopAppearances';

const MOON: ShopAppearance = { frame: 'shop.frame.moon.v1' };

/** A service whose answers the test gives. */
function setUp() {
  // Read through the ports on each use, so a change here takes effect at the next step.
  const world = {
    now: 0,
    isActive: true,
    isOffered: true,
    identity: { uid: 'me' } as ImRequestIdentity,
  };
  // One entry for each request, in the order they were made.
  const asked: { owners: readonly string[]; answer: (worn: object) => void; fail: () => void }[] =
    [];
  const listeners = new Set<() => void>();
  const onError = jest.fn();
  const appearances = new ShopAppearances({
    now: () => world.now,
    isActive: () => world.isActive,
    isOffered: () => world.isOffered,
    identity: () => world.identity,
    subscribe: (listener) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    load: (_, owners) =>
      new Promise((resolve, reject) => {
        const answer = (worn: object) => resolve(new Map(Object.entries(worn)));
        asked.push({ owners, answer, fail: () => reject(new Error('down')) });
      }),
    onError,
  });
  const wake = () => {
    for (const listener of [...listeners]) listener();
  };
  return { world, asked, appearances, wake, onError, listeners };
}

const people = (count: number) => Array.from({ length: count }, (_, index) => `p${index}`);
/**
 * 20 ms is the window in which owners are gathered. The async form also lets promise callbacks
 * run, so an answer given just before is handled too.
 */
const settle = () => jest.advanceTimersByTimeAsync(20);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('sixty people who appear together cost two requests, and none within a minute', async () => {
  const { asked, appearances, world } = setUp();
  const ends = people(60).map((owner) => appearances.watch(owner, jest.fn()));
  await settle();
  // The answer to the first fifty sends the other ten straight away. p4 is missing from it and is
  // stored as plain, not left unknown.
  asked[0]?.answer({ p3: MOON });
  await settle();
  asked[1]?.answer({});
  await settle();
  expect(asked.map(({ owners }) => owners.length)).toEqual([50, 10]);
  expect([appearances.get('p3'), appearances.get('p4')]).toEqual([MOON, PLAIN_APPEARANCE]);

  for (const end of ends) end();
  // Stored at 0 for 60,000 ms, so at 59,000 nobody is due, even though all had left the screen.
  world.now = 59_000;
  for (const owner of people(60)) appearances.watch(owner, jest.fn());
  await settle();
  expect(asked).toHaveLength(2);
});

test('the same appearance again is the same record, so nobody is drawn anew', async () => {
  const { asked, appearances, world, wake } = setUp();
  appearances.watch('a', jest.fn());
  await settle();
  // A copy, as a service would send. The check with `toBe` at the end can then pass only if the
  // cache kept its first object.
  asked[0]?.answer({ a: { ...MOON } });
  await settle();
  const before = appearances.get('a');
  world.now = 60_000;
  wake();
  await settle();
  asked[1]?.answer({ a: { ...MOON } });
  await settle();
  expect(appearances.get('a')).toBe(before);
});

test('whoever puts something on is asked about at once, and an older answer is dropped', async () => {
  const { asked, appearances } = setUp();
  const redraw = { me: jest.fn(), other: jest.fn() };
  appearances.watch('me', redraw.me);
  appearances.watch('other', redraw.other);
  await settle();
  // The first request is still open, so 'me' isn't queued again yet. The raised revision makes its
  // answer be dropped for the whole batch, which is why 'other' is asked about again as well.
  appearances.invalidate('me');
  asked[0]?.answer({ me: { avatar: 'old' } });
  await settle();
  expect(appearances.get('me')).toBe(PLAIN_APPEARANCE);
  expect(asked[1]?.owners).toEqual(['me', 'other']);
  asked[1]?.answer({ me: MOON });
  await settle();
  expect(appearances.get('me')).toEqual(MOON);

  redraw.other.mockClear();
  appearances.invalidate('me');
  await settle();
  // 'other' wasn't in this batch, and only listeners of the batch are called.
  asked[2]?.answer({ me: {} });
  await settle();
  expect(asked[2]?.owners).toEqual(['me']);
  expect(redraw.other).not.toHaveBeenCalled();
});

test('a failure is waited out ever longer, and takes nothing off anybody', async () => {
  const { asked, appearances, world, wake, onError } = setUp();
  appearances.watch('a', jest.fn());
  await settle();
  asked[0]?.answer({ a: MOON });
  await settle();
  // The first answer, stored at 0, is due exactly now.
  world.now = 60_000;
  // The wait after each failure in a row: doubled from 5 s and held at 60 s.
  for (const wait of [5_000, 10_000, 20_000, 40_000, 60_000, 60_000]) {
    wake();
    await settle();
    asked.at(-1)?.fail();
    await settle();
    const count = asked.length;
    // One millisecond before the wait ends a wake must ask nothing; the last millisecond lets the
    // next round ask.
    world.now += wait - 1;
    wake();
    await settle();
    expect(asked).toHaveLength(count);
    world.now += 1;
  }
  expect(appearances.get('a')).toEqual(MOON);
  expect(onError).toHaveBeenCalledTimes(6);
});

test('another user begins with nothing, and late answers for the first are dropped', async () => {
  const { asked, appearances, world } = setUp();
  appearances.watch('a', jest.fn());
  await settle();
  // A new object, because requests compare the identity by reference.
  world.identity = { uid: 'you' };
  appearances.reset();
  asked[0]?.answer({ a: MOON });
  await settle();
  expect(appearances.get('a')).toBe(PLAIN_APPEARANCE);
  // The second request is for the new user. The reset forgot that 'a' was in flight, so it didn't
  // have to wait for the old answer.
  expect(asked).toHaveLength(2);
});

test('nothing is asked in the background, without the shop, or for nobody', async () => {
  const { asked, appearances, world, wake, listeners } = setUp();
  world.isActive = false;
  const end = appearances.watch('a', jest.fn());
  await settle();
  world.isActive = true;
  world.isOffered = false;
  wake();
  await settle();
  expect(asked).toHaveLength(0);
  world.isOffered = true;
  wake();
  // 'a' is queued by the wake but leaves before the 20 ms are over, so the batch comes out empty
  // and no request is made.
  end();
  await settle();
  expect(asked).toHaveLength(0);
  expect(listeners.size).toBe(0);
});
