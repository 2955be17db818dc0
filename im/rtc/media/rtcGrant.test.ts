import { assertRtcGrant, type RtcSessionGrant } from './rtcGrant';
import { TestRoom, USER } from './testing/TestRoom';

const NOW = Date.parse('2026-05-01T12:00:00Z');
beforeEach(() => jest.useFakeTimers({ now: NOW }));

const valid = () => new TestRoom().createGrant({ roomId: 'room' });
const withServer = (changes: object) => {
  const [server] = valid().iceServers;
  return { iceServers: [{ ...server, ...changes }] } as Partial<RtcSessionGrant>;
};

test('a sound grant passes, in whatever letters its servers are written', () => {
  assertRtcGrant(valid(), USER);
  const urls = ['TURNS:TURN.EXAMPLE:443?TRANSPORT=TCP'];
  assertRtcGrant({ ...valid(), ...withServer({ urls }) }, USER);
});

test.each<[string, () => Partial<RtcSessionGrant>, string]>([
  ['for somebody else', () => ({ userId: 'u2' }), 'RTC_SESSION_IDENTITY_MISMATCH'],
  ['of another provider', () => ({ provider: 'other' }), 'RTC_SESSION_IDENTITY_MISMATCH'],
  ['with an open line', () => ({ serverUrl: 'ws://a.example' }), 'RTC_SESSION_INSECURE_ENDPOINT'],
  [
    'with a login in its address',
    () => ({ serverUrl: 'wss://me:secret@a.example' }),
    'RTC_SESSION_INSECURE_ENDPOINT',
  ],
  ['that expires now', () => ({ expiresAt: new Date(NOW).toISOString() }), 'RTC_SESSION_EXPIRED'],
  ['without a date', () => ({ expiresAt: 'soon' }), 'RTC_SESSION_EXPIRED'],
  ['without ICE servers', () => ({ iceServers: [] }), 'RTC_SESSION_ICE_INVALID'],
  [
    'with an open ICE server',
    () => withServer({ urls: ['turn:turn.example:3478'] }),
    'RTC_SESSION_ICE_INVALID',
  ],
  [
    "with another's ICE login",
    () => withServer({ username: `${valid().iceExpiresAt}:u2` }),
    'RTC_SESSION_ICE_INVALID',
  ],
])('a grant %s is refused', (_case, changes, code) => {
  expect(() => assertRtcGrant({ ...valid(), ...changes() }, USER)).toThrow(code);
});
