import { parseSecurityAcceptedRequest, securityActionRequest } from './securityAction';
import { parseSecurityDevice } from './securityDevice';
import { parseSecurityEvent } from './securityEvent';
import { validSecurityNetwork } from './securityNetwork';
import { parseSecurityOverview } from './securityOverview';
import { parseSecurityPage } from './securityPage';

const TIME = '2024-05-01T10:00:00.123+08:00';
const ALLOWED = { allowed: true, reasons: [] };
const LIMITS = {
  sendUnitsPerDay: {},
  claimUnitsPerDay: { BNB: 1 },
  sendPerDay: 1,
  claimPerDay: 1,
  sendPerMinute: 1,
  claimPerMinute: 1,
};
const OVERVIEW = {
  socialAccountId: '42',
  version: 1,
  frozen: false,
  currentDeviceState: 'trusted',
  permissions: { revoke_device: ALLOWED },
  limits: LIMITS,
  deviceCooldownSeconds: 0,
  recoveryCooldownSeconds: 0,
  unread: 0,
  historyStartsAt: TIME,
};
const MIXED = `0x${'aB'.repeat(20)}`;
const many = (count: number) =>
  Object.fromEntries(Array.from({ length: count }, (_, index) => ['a'.repeat(index + 1), ALLOWED]));
const INVALID = 'ACCOUNT_SECURITY_INVALID_RESPONSE';

test('an overview keeps what this app knows, with the signing address in one form', () => {
  const identitySigning = { environment: 'live', address: MIXED };
  const optional = { identitySigning, recoverySigningAddress: MIXED, currentNetwork: '' };
  const parsed = parseSecurityOverview({ ...OVERVIEW, ...optional, news: 1 });
  const address = MIXED.toLowerCase();
  const signing = { identitySigning: { environment: 'live', address } };
  expect(parsed).toEqual({ ...OVERVIEW, ...optional, ...signing });
});

test.each([
  ['an id with a leading zero', { socialAccountId: '042' }],
  ['a time without seconds', { historyStartsAt: '2024-05-01T10:00Z' }],
  ['a time that is none', { historyStartsAt: '2024-13-01T10:00:00Z' }],
  ['too many permissions', { permissions: many(33) }],
  ['a permission with a capital letter', { permissions: { Send: ALLOWED } }],
  ['an unknown asset', { limits: { ...LIMITS, sendUnitsPerDay: { ETH: 1 } } }],
  ['a count below zero', { unread: -1 }],
  ['null in place of nothing', { freezeReason: null }],
  ['a network that is an address', { currentNetwork: '10.1.2.3/24' }],
  [
    'a signer without an address',
    { identitySigning: { environment: 'x', address: `0x${'0'.repeat(40)}` } },
  ],
  ['an environment with a blank', { identitySigning: { environment: ' x' } }],
])('an overview with %s is refused', (_, change) => {
  expect(() => parseSecurityOverview({ ...OVERVIEW, ...change })).toThrow(INVALID);
});

test.each([
  ['10.1.2.0/24', true],
  ['0.0.0.0/24', true],
  ['010.1.2.0/24', false],
  ['256.1.2.0/24', false],
  ['10.1.2.0/16', false],
  ['2001:db8:1234:5600::/56', true],
  ['1:2:3:4:5:6:7:8/56', true],
  ['1:2:3:4:5:6:7/56', false],
  ['1::2::3/56', false],
  ['2001:db8::/48', false],
  ['', false],
])('%j is a network: %s', (network, isNetwork) => {
  expect(validSecurityNetwork(network)).toBe(isNetwork);
});

test('"0" stands for nobody only where nobody can be known', () => {
  const [id, deviceId, sessionId] = [1, '0', '7'];
  const texts = {
    reason: '',
    ip: '',
    os: '',
    model: '',
    appVersion: '',
    authMethod: '',
    location: '',
  };
  const event = {
    id,
    deviceId,
    sessionId,
    kind: 'login',
    result: 'denied',
    ...texts,
    at: TIME,
    read: false,
  };
  const parse = (metadataSource: string, actorRole?: string) =>
    parseSecurityEvent({
      ...event,
      ipSource: 'direct',
      metadataSource,
      region: null,
      ...(actorRole && { actorRole }),
    });
  expect(parse('unknown_attempt')).toMatchObject({ deviceId: null, sessionId: '7', region: null });
  expect(parse('unavailable', 'platform_admin').deviceId).toBeNull();
  expect(() => parse('unavailable', 'device')).toThrow(INVALID);
  expect(() => parse('client_reported')).toThrow(INVALID);
});

test('one bad device refuses its page, and so do too many', () => {
  const device = {
    deviceId: '1',
    accountId: '2',
    state: 'trusted',
    current: true,
    os: '',
    model: '',
  };
  const times = { firstSeenAt: TIME, lastSeenAt: TIME, eligibleAt: TIME };
  const item = { ...device, ...times, appVersion: '', metadataSource: 'client_reported' };
  const parse = (devices: unknown[], nextCursor: unknown = '') =>
    parseSecurityPage({ devices, nextCursor }, 'devices', parseSecurityDevice);
  expect(parse([item])).toEqual({ items: [item], nextCursor: '' });
  expect(() => parse([item, { ...item, trustedAt: null }])).toThrow(INVALID);
  expect(() => parse(Array(101).fill(item))).toThrow(INVALID);
  expect(() => parse([item], null)).toThrow(INVALID);
});

test('an action is written as the service reads it, and refused when it could mean another', () => {
  const input = { action: 'revoke_device', targetDeviceId: '7', reason: '' } as const;
  expect(JSON.stringify(securityActionRequest(input, 3, 'a:1'))).toBe(
    '{"action":"revoke_device","version":3,"requestId":"a:1","targetDeviceId":7,"reason":""}',
  );
  const build = (change: object) => () => securityActionRequest({ ...input, ...change }, 3, 'a:1');
  expect(build({ targetDeviceId: 'abc' })).toThrow(INVALID);
  expect(build({ targetDeviceId: '99999999999999999' })).toThrow('ACCOUNT_SECURITY_INVALID_TARGET');
  expect(build({ reason: 'x'.repeat(161) })).toThrow('ACCOUNT_SECURITY_INVALID_ACTION');
  const accepted = { requestId: 'a:1', action: 'freeze', version: 3 };
  expect(() => parseSecurityAcceptedRequest({ ...accepted, walletAddressId: 1 })).toThrow(INVALID);
  expect(() => parseSecurityAcceptedRequest({ ...accepted, targetDeviceId: '7' })).toThrow(INVALID);
});
