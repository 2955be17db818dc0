/*
 * Drives `lookAgain` with fake timers and a status set by hand, to check when it looks. `pass`
 * also lets promises settle between timers, because the next wait begins only after a look has
 * been answered.
 */
import { setAppStatus } from './appState.node';
import { lookAgain } from './lookAgain';

beforeEach(() => {
  jest.useFakeTimers();
  setAppStatus('active');
});
afterEach(() => jest.useRealTimers());

const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000);

it('looks every 10 s, and less often while that fails', async () => {
  const look = jest.fn(async () => {});
  const end = lookAgain(look);
  await pass(21);
  expect(look).toHaveBeenCalledTimes(2);
  look.mockRejectedValue(new Error('offline'));
  // The looks fall at 10, 20 and 30 s. The third fails, so the wait doubles and the fourth falls
  // at 50 s.
  await pass(9);
  expect(look).toHaveBeenCalledTimes(3);
  await pass(19);
  expect(look).toHaveBeenCalledTimes(3);
  await pass(1);
  expect(look).toHaveBeenCalledTimes(4);
  end();
  await pass(100);
  expect(look).toHaveBeenCalledTimes(4);
});

it('rests while another app is in front, and never looks twice at once', async () => {
  let answer = () => {};
  const look = jest.fn(() => new Promise<void>((resolve) => (answer = resolve)));
  const end = lookAgain(look);
  setAppStatus('background');
  await pass(60);
  expect(look).not.toHaveBeenCalled();
  setAppStatus('active');
  await pass(10);
  expect(look).toHaveBeenCalledTimes(1);
  setAppStatus('background');
  setAppStatus('active');
  // The first look is still unanswered, so neither the return nor this minute starts another.
  await pass(60);
  expect(look).toHaveBeenCalledTimes(1);
  answer();
  await pass(10);
  expect(look).toHaveBeenCalledTimes(2);
  end();
});
