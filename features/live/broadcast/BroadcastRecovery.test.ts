/*
 * Checks what one look at a cut broadcast does, with media, screen and room replaced by fakes that
 * write to one log. Each test changes the session, the room or the choices first, calls look and
 * compares the log, so the order of steps across media and screen counts too.
 */
import { type ImLiveRoomAccess, parseImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { BroadcastRecovery } from './BroadcastRecovery';

jest.mock('@/api/log/captureError');
beforeAll(initI18n);

/**
 * A session that has lost everything; openRecovery adds shouldRecover, which sends look into its
 * recovering branch.
 */
const GONE = { joined: false, connected: false, reconnecting: false, published: false };

function openRecovery() {
  const log: string[] = [];
  const room = { broadcastStatus: 'live', canHost: true };
  const session = {
    ...GONE,
    hostPublishing: false,
    shouldRecover: true,
    shouldRecoverAudience: false,
  };
  const choices = { cameraEnabled: true, isInFront: true };
  const step = (name: string) => async () => {
    log.push(name);
  };
  // The ports read room, session and choices at each call, so a test can still change those
  // objects after the recovery is built.
  const recovery = new BroadcastRecovery('r', {
    isCurrent: () => true,
    isInFront: () => choices.isInFront,
    choices: () => ({
      activeMode: 'video',
      microphoneEnabled: false,
      cameraEnabled: choices.cameraEnabled,
      cameraFacing: 'front',
      previewMirrors: { front: true, back: false },
    }),
    screen: () => ({
      setStatus: (status) => log.push(`status ${status}`),
      setError: (text) => log.push(`says ${text}`),
      refresh: async () => {},
    }),
    // The record goes through the real parser, so a changed broadcastStatus or canHost reaches the
    // recovery as it would from the service.
    readRoom: async () =>
      parseImLiveRoomAccess({ id: 'r', name: 'Room', creatorUserId: 'u', ...room }) as
        | ImLiveRoomAccess
        | undefined,
    media: {
      // Publishing in the fake doesn't set published, so the session keeps asking for recovery
      // after a successful one.
      getNativeLiveRoomSession: () => session,
      prepareNativeLiveBroadcast: async (_, options) => {
        log.push(`prepare ${options?.mode}`);
        return undefined as never;
      },
      publishPreparedNativeLiveBroadcast: async (_, mode) => {
        log.push(`publish ${mode}`);
      },
      stopNativeLiveBroadcast: step('stop'),
      cancelNativeLiveBroadcastPreview: step('cancel'),
    },
  });
  return { recovery, log, room, session, choices };
}

// Each row holds a name, a change to the room, a change to the choices, and the whole log
// expected. The refresh writes nothing, so it doesn't appear after 'status ended'.
test.each([
  [
    'a broadcast that was cut comes back',
    {},
    {},
    ['prepare video', 'publish video', 'says null', 'status live'],
  ],
  [
    'without a picture while the camera is off',
    {},
    { cameraEnabled: false },
    ['prepare audio', 'publish audio', 'says null', 'status live'],
  ],
  [
    'without a picture behind another app',
    {},
    { isInFront: false },
    ['prepare audio', 'publish audio', 'says null', 'status live'],
  ],
  ['not in a room that has ended', { broadcastStatus: 'ended' }, {}, ['stop', 'status ended']],
  ['not for who may host no longer', { canHost: false }, {}, ['stop', 'status waiting']],
])('%s', async (_, roomChange, choice, expected) => {
  const { recovery, log, room, choices } = openRecovery();
  Object.assign(room, roomChange);
  Object.assign(choices, choice);
  await recovery.look();
  expect(log).toEqual(expected);
});

test('what the connection restores by itself needs nothing but a word', async () => {
  const { recovery, log, session } = openRecovery();
  session.reconnecting = true;
  await recovery.look();
  Object.assign(session, { reconnecting: false, published: true });
  await recovery.look();
  // The second look has already taken the message back, so this third one must add nothing to the
  // log.
  await recovery.look();
  expect(log).toEqual([`says ${t('social.liveMediaReconnecting')}`, 'says null']);
});

test('two looks in a row recover once', async () => {
  const { recovery, log } = openRecovery();
  // The first look raises its running flag before it waits for anything, so the second returns at
  // once. As the fake session stays unpublished, that flag alone prevents a second publish.
  await Promise.all([recovery.look(), recovery.look()]);
  expect(log.filter((entry) => entry === 'publish video')).toHaveLength(1);
});
