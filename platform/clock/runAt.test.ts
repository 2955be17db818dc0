import { clock } from './clock';
import { runAt } from './runAt';

const MONTH = 31 * 24 * 60 * 60_000;

beforeEach(() => jest.useFakeTimers());

test('a timer of more than 24 days neither runs at once nor too late, and can be called off', () => {
  const [action, calledOff] = [jest.fn(), jest.fn()];
  runAt(clock.now() + MONTH, action);
  const cancel = runAt(clock.now() + MONTH, calledOff);
  jest.advanceTimersByTime(MONTH - 1);
  expect(action).not.toHaveBeenCalled();
  cancel();
  jest.advanceTimersByTime(1);
  expect(action).toHaveBeenCalledTimes(1);
  expect(calledOff).not.toHaveBeenCalled();
});
