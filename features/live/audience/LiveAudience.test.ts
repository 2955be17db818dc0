/*
 * Runs LiveAudience against a faked media session and room service, and reads the outcome from
 * what its screen was told. openAudience gives each test its own objects, which the test changes
 * to let the connection drop or the service fail. Nothing reports a change of the session by
 * itself, so a test calls watch after it. Timers are faked, so the delay before a loss is told
 * takes no real time.
 */
import { AppBusinessError } from '@/api/http/errors';
import { type ImLiveRoomAccess, parseImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { NativeImMediaBusyError } from '@/im/rtc/mediaLease';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { LiveAudience } from './LiveAudience';

jest.mock('@/api/log/captureError');
jest.useFakeTimers();
beforeAll(initI18n);

/**
 * Goes through the real parser, so the tests work with rooms shaped as the app gets them.
 */
const roomThatIs = (broadcastStatus: string) =>
  parseImLiveRoomAccess({ id: 'r', name: 'Room', creatorUserId: 'host', broadcastStatus }) as
    | ImLiveRoomAccess
    | undefined;

function openAudience() {
  const log: string[] = [];
  const shown = { status: '', error: null as string | null };
  const session = { joined: false, shouldRecoverAudience: false };
  const service = {
    status: 'live',
    joinError: null as Error | null,
    readError: null as Error | null,
  };
  const audience = new LiveAudience('r', {
    isCurrent: () => true,
    isFocused: () => true,
    isSignedIn: () => true,
    // The screen's own knowledge stays 'live' throughout; only readRoom follows service.status.
    room: () => roomThatIs('live'),
    screen: () => ({
      setStatus: (status) => {
        shown.status = status;
      },
      setError: (error) => {
        shown.error = error;
      },
      refresh: async () => {},
    }),
    readRoom: async () => {
      if (service.readError) throw service.readError;
      return roomThatIs(service.status);
    },
    connectMessaging: async () => {},
    joinComments: async () => {},
    media: {
      getNativeLiveRoomSession: () => session as never,
      joinNativeLiveAudience: async () => {
        log.push('join');
        if (service.joinError) throw service.joinError;
        session.joined = true;
        return undefined as never;
      },
      leaveNativeLiveRoom: async () => {
        log.push('leave');
        session.joined = false;
      },
      expectNativeLiveMix: (_, hostUserId) => log.push(`hears ${hostUserId}`),
    },
  });
  return { audience, log, shown, session, service };
}

// The first call marks itself as joining before it waits for anything, so the second returns at
// once and the log holds one join.
test('a viewer joins, and hears the host', async () => {
  const { audience, log, shown } = openAudience();
  await Promise.all([audience.join(), audience.join()]);
  expect(log).toEqual(['join', 'hears host']);
  expect(shown).toEqual({ status: 'live', error: null });
});

/**
 * 40005 is among the codes that LiveAudience takes for a closed room.
 */
const refusal = new AppBusinessError(40005, 'no', {} as AppBusinessError['httpContext']);

// Each row changes the service and names the status, error and unavailable flag to expect. Errors
// are given as message keys and looked up in the test's body, since the table is built before
// beforeAll has loaded the texts.
test.each([
  ['has ended', { status: 'ended' }, 'ended', null, true],
  ['shuts the user out', { joinError: refusal }, 'ended', null, true],
  ['is paused', { status: 'paused' }, 'waiting', null, false],
  [
    'has to wait for a call',
    { joinError: new NativeImMediaBusyError() },
    'waiting',
    'social.liveMediaBusy',
    false,
  ],
] as const)('a room that %s', async (_, change, status, error, unavailable) => {
  const { audience, shown, service } = openAudience();
  Object.assign(service, change);
  await audience.join();
  expect(shown).toEqual({ status, error: error && t(error) });
  expect(audience.getState()).toEqual({ unavailable });
});

test('a connection that is lost for good is told, not kept silent', async () => {
  const { audience, shown, session } = openAudience();
  await audience.join();
  session.joined = false;
  audience.watch();
  // Past the 1000 ms that a loss is given to mend itself.
  await jest.advanceTimersByTimeAsync(2000);
  expect(shown).toEqual({ status: 'waiting', error: t('social.liveMediaDisconnected') });
});

// First the connection is back when the timer fires, so nothing is told. The watch in between
// notes that the room is heard again; without it the next drop would not count as a loss. That one
// may be recovered, so it joins again without the delay.
test('one that may come back does, and a new speaker’s short absence is no loss', async () => {
  const { audience, log, shown, session } = openAudience();
  await audience.join();
  session.joined = false;
  audience.watch();
  session.joined = true;
  await jest.advanceTimersByTimeAsync(2000);
  expect(shown.status).toBe('live');
  audience.watch();
  Object.assign(session, { joined: false, shouldRecoverAudience: true });
  audience.watch();
  await jest.advanceTimersByTimeAsync(0);
  expect(log).toEqual(['join', 'hears host', 'join', 'hears host']);
});

// The second join fails as it reads the room, but the session is still joined and the screen's
// room 'live', so 'live' is shown and no error.
test('whoever hears the room stays in it, though the service can’t be asked', async () => {
  const { audience, shown, service } = openAudience();
  await audience.join();
  service.readError = new TypeError('Network request failed');
  await audience.join();
  expect(shown).toEqual({ status: 'live', error: null });
});

test('a loss that was told is over once the room is heard again', async () => {
  const { audience, shown, session } = openAudience();
  await audience.join();
  session.joined = false;
  audience.watch();
  await jest.advanceTimersByTimeAsync(2000);
  session.joined = true;
  // A told loss makes this call start a new attempt, which clears the error.
  audience.watch();
  await jest.advanceTimersByTimeAsync(0);
  expect(shown).toEqual({ status: 'live', error: null });
});
