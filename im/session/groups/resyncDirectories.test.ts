/*
 * Checks how requests for a resync within a short time become one refresh, and when the open group
 * counts as changed. Time is faked, so a test makes its requests and then lets 250 ms pass. The
 * group's part is seen only in its data revision, which outlives a test and is therefore compared
 * with its value before.
 */
import { setAppStatus } from '@/platform/app-state/appState.node';
import { requestImTransportResync } from '../../transport/controls';
import { isImReady } from '../../transport/engine';
import { groupMembershipScope } from './groupChanges';
import { getGroupDataRevision } from './groupRevisions';
import { resyncDirectories } from './resyncDirectories';

jest.mock('../../requests/privateBlocks');
jest.mock('../../transport/engine');

const refresh = jest.fn(async () => undefined);
let path = '';
let end: () => void;
beforeEach(() => {
  jest.useFakeTimers();
  jest.mocked(isImReady).mockReturnValue(true);
  path = '/im/groups/abc/';
  const isGroupFresh = () => true;
  end = resyncDirectories({
    userId: 'me',
    generation: 1,
    // Looked up on demand, so a test can move to another page after the start.
    getPath: () => path,
    isGroupFresh,
    refresh,
  });
  // Lets anything set off by the start run out and forgets it, so tests count only their own
  // refreshes.
  jest.advanceTimersByTime(250);
  refresh.mockClear();
});
afterEach(() => {
  end();
  // The last test leaves the app in the background, which would silence later ones.
  setAppStatus('active');
  jest.useRealTimers();
});

const readRevision = () => getGroupDataRevision(groupMembershipScope(1, 'me', 'abc'));

test.each([
  ['a recall reads the conversations', ['recall'], { conversationsOnly: true, groups: 0 }],
  [
    'with a new connection among the reasons all is read once, the open group, too',
    ['recall', 'connected', 'recall'],
    { conversationsOnly: false, groups: 1 },
  ],
] as const)('%s', (_name, reasons, { conversationsOnly, groups }) => {
  const before = readRevision();
  for (const reason of reasons) requestImTransportResync(reason);
  jest.advanceTimersByTime(250);
  expect(refresh.mock.calls).toEqual([[{ background: true, conversationsOnly }]]);
  expect(readRevision() - before).toBe(groups);
});

test('pages below a group are no open group, and nothing is read while the app is away', () => {
  const before = readRevision();
  path = '/im/groups/abc/settings';
  requestImTransportResync('connected');
  jest.advanceTimersByTime(250);
  requestImTransportResync('connected');
  // The app leaves after the request but before its time is up, so the count stays at the one
  // earlier refresh.
  setAppStatus('background');
  jest.advanceTimersByTime(250);
  expect(refresh).toHaveBeenCalledTimes(1);
  expect(readRevision()).toBe(before);
});
