import { addDeveloperTap, NO_TAPS } from './developerTaps';

/** At which taps the password is asked for, with these pauses between them. */
function askedAfter(pauses: number[]): number[] {
  let state = addDeveloperTap(NO_TAPS, 1_000_000);
  let now = 1_000_000;
  return pauses.flatMap((pause, index) => {
    now += pause;
    state = addDeveloperTap(state.taps, now);
    return state.isComplete ? [index + 2] : [];
  });
}

test.each([
  [[2000, 2000, 2000, 2000], [5]],
  [[2001, 2001, 2001, 2001, 2001], []],
  [[1, 1, 1, 2001, 1, 1, 1, 1], [9]],
  [Array(9).fill(1), [5, 10]],
])('pauses of %j ask after taps %j', (pauses, expected) => {
  expect(askedAfter(pauses)).toEqual(expected);
});
