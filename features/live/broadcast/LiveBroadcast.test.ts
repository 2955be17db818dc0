/*
 * Drives LiveBroadcast through previews, starts, failures and departures, with fakes that note
 * their steps in one log. A test can make a named step fail or run an action in the middle of it,
 * which is how giving up halfway is played through. The assertions compare the order of the log
 * and the state left at the end.
 */
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import type { LiveBroadcastPorts } from './broadcastPorts';
import { LiveBroadcast } from './LiveBroadcast';

jest.mock('@/api/log/captureError');
beforeAll(initI18n);

const CHOICES = {
  activeMode: 'video',
  microphoneEnabled: true,
  cameraEnabled: true,
  cameraFacing: 'back',
  previewMirrors: { front: true, back: false },
} as const;

/** Notes all that happens, in its order; `fail` names the step that fails, `at` acts during one. */
function openBroadcast(options: { fail?: string; choices?: object } = {}) {
  const log: string[] = [];
  const during = new Map<string, () => unknown>();
  // Notes the step, runs the action planted for it, then fails if told to. The action isn't
  // awaited, so it overlaps with the step as a tap on the screen would.
  const step = (name: string) => async () => {
    log.push(name);
    during.get(name)?.();
    if (options.fail === name) throw new Error('BROKEN_STEP');
    return undefined as never;
  };
  const screen = {
    setStatus: (status: string) => log.push(`status ${status}`),
    // Clearing the error isn't noted, so an entry with 'says' stands for a message the host would
    // read.
    setError: (text: string | null) => {
      if (text) log.push(`says ${text}`);
    },
    refresh: async () => {},
  };
  const ports: LiveBroadcastPorts = {
    isCurrent: () => true,
    isFocused: () => true,
    isSignedIn: () => true,
    choices: () => ({ ...CHOICES, ...options.choices }),
    screen: () => screen,
    onStarted: (mode) => log.push(`started ${mode}`),
    // Both permissions are granted, so no test here stops at the permission question.
    askPermissions: async () => ({ camera: 'granted', microphone: 'granted' }),
    prepareRoom: step('room'),
    connectMessaging: async () => {},
    joinComments: async () => {},
    announce: step('announce'),
    media: {
      prepareNativeLiveBroadcast: step('preview'),
      publishPreparedNativeLiveBroadcast: step('publish'),
      startNativeLiveBroadcast: step('start'),
      stopNativeLiveBroadcast: step('stop'),
      cancelNativeLiveBroadcastPreview: step('cancel'),
      leaveNativeLiveRoom: step('leave'),
    },
  };
  return { broadcast: new LiveBroadcast('room', ports), log, during };
}

test('a preview goes on air without preparing anything twice', async () => {
  const { broadcast, log } = openBroadcast();
  await broadcast.prepareVideoPreview();
  expect(broadcast.getState()).toMatchObject({ videoPreviewReady: true, starting: null });
  // Empties the log of the preview's own steps, so the comparison below covers the start alone.
  log.length = 0;
  await broadcast.startBroadcast('video');
  // Neither 'room' nor 'preview' appears again, because the prepared preview is published as it
  // is.
  expect(log).toEqual(['status joining', 'publish', 'announce', 'started video', 'status live']);
  expect(broadcast.getState()).toMatchObject({ publishedMode: 'video', videoPreviewReady: false });
});

test('with the camera off, a start is one with sound alone', async () => {
  const { broadcast, log } = openBroadcast({ choices: { cameraEnabled: false } });
  // Pictures are asked for, yet the camera choice wins and the mode becomes 'audio'.
  await broadcast.startBroadcast('video');
  expect(log).toContain('started audio');
});

test('a broadcast that the service never heard of goes off air again', async () => {
  const { broadcast, log } = openBroadcast({ fail: 'announce' });
  await broadcast.startBroadcast('audio');
  // The media were already on air when the announcement failed, so 'stop' comes first; after it
  // the outer attempt resets the status and shows the message.
  expect(log.slice(-4)).toEqual([
    'announce',
    'stop',
    'status waiting',
    `says ${t('social.liveStartFailed')}`,
  ]);
  expect(broadcast.getState()).toMatchObject({ publishedMode: null, starting: null });
});

// Given up during 'room', the attempt ends before it opens a preview, so the one cancel is the
// host's own. Given up during 'preview', the attempt finds a fresh preview that is no longer
// wanted and cancels once more.
test.each([
  ['room', ['cancel']],
  ['preview', ['cancel', 'cancel']],
])('who gives the preview up during "%s" sees nothing of it later', async (name, left) => {
  const { broadcast, log, during } = openBroadcast();
  during.set(name, () => broadcast.cancelVideoPreview());
  await broadcast.prepareVideoPreview();
  expect(log.filter((entry) => entry === 'cancel')).toEqual(left);
  expect(log.at(-1)).not.toMatch('says');
  expect(broadcast.getState()).toMatchObject({ videoPreviewReady: false, starting: null });
});

test('a host who goes while the start is under way is off air afterwards', async () => {
  const { broadcast, log, during } = openBroadcast();
  during.set('start', () => broadcast.end());
  await broadcast.startBroadcast('audio');
  // Leaving happens inside the start step. Once that step resolves, the attempt sees that it is
  // outdated and stops the broadcast without announcing it.
  expect(log.slice(-2)).toEqual(['leave', 'stop']);
  expect(log).not.toContain('started audio');
});
