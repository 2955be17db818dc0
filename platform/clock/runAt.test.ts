import { appState } from '../app-state/appState';
import { setAppStatus } from '../app-state/appState.node';
import { clock } from './clock';
import { advanceClock } from './clock.node';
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

test('what a sleeping phone has missed runs once it wakes, and a clock put back only delays', () => {
  const [missed, delayed] = [jest.fn(), jest.fn()];
  runAt(clock.now() + 10_000, missed);
  advanceClock(60_000);
  setAppStatus('active');
  jest.advanceTimersByTime(1);
  expect(missed).toHaveBeenCalledTimes(1);
  runAt(clock.now() + 10_000, delayed);
  advanceClock(-5000);
  jest.advanceTimersByTime(14_999);
  expect(delayed).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  expect(delayed).toHaveBeenCalledTimes(1);
  expect(missed).toHaveBeenCalledTimes(1);
});

test('a clock that was wrong for a while delays nothing beyond that', () => {
  const action = jest.fn();
  runAt(clock.now() + 30_000, action);
  advanceClock(-3_600_000);
  setAppStatus('active');
  advanceClock(3_600_000);
  jest.advanceTimersByTime(30_000);
  expect(action).toHaveBeenCalledTimes(1);
});

test('what is called off as the app leaves never runs', () => {
  const action = jest.fn();
  let cancel = () => {};
  const endFollowing = appState.subscribe(() => cancel());
  cancel = runAt(clock.now() + 10_000, action);
  setAppStatus('background');
  jest.advanceTimersByTime(20_000);
  expect(action).not.toHaveBeenCalled();
  endFollowing();
});
