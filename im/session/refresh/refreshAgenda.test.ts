/*
 * Moves a test clock and the connection status to see when the agenda calls a list due. Each test
 * begins connected, with an agenda that has recorded nothing.
 */
import { advanceClock } from '@/platform/clock/clock.node';
import { ImConnectionStatus } from '../../model/imEnums';
import {
  getImConnectionRevision,
  updateImConnectionStatus,
} from '../../transport/connectionStatus';
import { RefreshAgenda, type RefreshOutcome } from './refreshAgenda';

const { CONNECTED, NETWORK_UNAVAILABLE } = ImConnectionStatus;
let agenda: RefreshAgenda;
beforeEach(() => {
  updateImConnectionStatus(CONNECTED);
  agenda = new RefreshAgenda();
});

const record = (outcome: RefreshOutcome) =>
  agenda.record(
    new Map([
      ['conversations', outcome],
      ['directories', outcome],
    ]),
    getImConnectionRevision(),
  );
const due = () => [agenda.isDue('conversations'), agenda.isDue('directories')];

test('what is fresh waits, each list for its time', () => {
  expect(due()).toEqual([true, true]);
  record('done');
  advanceClock(29_000);
  expect(due()).toEqual([false, false]);
  // Now 31 seconds: past the 30 of the conversations, short of the 60 of the directories.
  advanceClock(2000);
  expect(due()).toEqual([true, false]);
  advanceClock(30_000);
  expect(due()).toEqual([true, true]);
});

test('after each failure the wait is longer, up to two minutes', () => {
  // The wait doubles from 30 seconds and stops growing at the third failure. The extra millisecond
  // below takes the clock just past its end.
  for (const wait of [30_000, 60_000, 120_000, 120_000]) {
    record('failed');
    advanceClock(wait - 1000);
    expect(due()).toEqual([false, false]);
    advanceClock(1001);
    expect(due()).toEqual([true, true]);
  }
});

test.each<RefreshOutcome>(['done', 'failed'])(
  'after a loss of the connection nothing counts that was %s before',
  (outcome) => {
    record(outcome);
    updateImConnectionStatus(NETWORK_UNAVAILABLE);
    // While the connection is down, age and wait still decide; the new revision counts only once
    // it is back.
    expect(due()).toEqual([false, false]);
    updateImConnectionStatus(CONNECTED);
    expect(due()).toEqual([true, true]);
  },
);
