/*
 * Checks that an absence during one of the app's own prompts stays hidden from `appState`, and is
 * told only if the app isn't back in time. `setAppStatus` plays the system, fake timers stand for
 * the moments after a prompt, and `told` collects what a listener hears.
 */
import { appState, duringOwnPrompt, trueAppState } from '@/platform/app-state/appState';
import { setAppStatus } from './appState.node';
import type { AppStatus } from './types';

let told: AppStatus[];
let end: () => void;
beforeEach(() => {
  jest.useFakeTimers();
  // Comes before the subscription, so `told` starts empty whatever status the last test left.
  setAppStatus('active');
  told = [];
  end = appState.subscribe((status) => told.push(status));
});
afterEach(() => end());

/** A prompt that stays open until `close` is called. */
function openPrompt() {
  let close = () => {};
  // `duringOwnPrompt` calls the prompt at once, so `close` is the real resolver before
  // `openPrompt` returns.
  const prompt = duringOwnPrompt(() => new Promise<void>((resolve) => (close = resolve)));
  return async () => {
    close();
    await prompt;
  };
}

test('a fingerprint prompt is no departure, though the app returns only after it has closed', async () => {
  const close = openPrompt();
  setAppStatus('background');
  expect([appState.current(), trueAppState.current()]).toEqual(['active', 'background']);
  await close();
  expect(appState.current()).toBe('active');
  setAppStatus('active');
  jest.runAllTimers();
  expect(told).toEqual([]);
});

test('whoever is still away when the prompt has closed did leave', async () => {
  const close = openPrompt();
  setAppStatus('background');
  jest.advanceTimersByTime(60_000);
  expect(told).toEqual([]);
  await close();
  jest.runAllTimers();
  expect([told, appState.current()]).toEqual([['background'], 'background']);
  setAppStatus('active');
  expect(told).toEqual(['background', 'active']);
});

test('each prompt gets its own time to return', async () => {
  const closeFirst = openPrompt();
  setAppStatus('background');
  await closeFirst();
  setAppStatus('active');
  jest.advanceTimersByTime(900);
  const closeSecond = openPrompt();
  setAppStatus('background');
  await closeSecond();
  // The second closing starts the wait anew, so 100 ms are left here. The first closing's timer,
  // had it not been cleared, would have run out 1000 ms after that closing and told "background".
  jest.advanceTimersByTime(900);
  setAppStatus('active');
  expect(told).toEqual([]);
});
