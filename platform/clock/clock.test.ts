import { clock } from '@/platform/clock/clock';
import { advanceClock } from './clock.node';

test('tests can move the clock that the app reads', () => {
  const before = clock.now();
  advanceClock(60_000);
  expect(clock.now() - before).toBeGreaterThanOrEqual(60_000);
});
