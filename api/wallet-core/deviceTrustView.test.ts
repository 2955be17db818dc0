/*
 * Checks the parsers of device trust answers: one valid device serves as the base, and each case
 * changes a single thing that must make the answer fail.
 */
import { parseDeviceTrustList, parseDeviceTrustView } from './deviceTrustView';

const trusted = {
  deviceId: '80',
  deviceName: 'Phone',
  platform: 'android',
  current: true,
  familiar: true,
  trusted: true,
  revoked: false,
  sameDeviceClue: true,
  environmentState: 'physical_reported',
  proofLevel: 'key_possession',
  lastSeenAt: '2025-05-01T10:00:00Z',
  trustedAfter: '2025-05-02T10:00:00Z',
};

test('a view keeps its own fields only', () => {
  expect(parseDeviceTrustView({ ...trusted, note: 'x' })).toEqual(trusted);
});

// The first four cases break rules between fields; the last three hold a value that is wrong by
// itself. A time may be null, but not undefined.
test.each([
  { familiar: false },
  { proofLevel: 'client_reported' },
  { revoked: true },
  { trustedAfter: null },
  { deviceId: '080' },
  { lastSeenAt: undefined },
  { environmentState: 'emulated' },
])('a trusted device with %j is refused', (changes) => {
  expect(() => parseDeviceTrustView({ ...trusted, ...changes })).toThrow(
    'DEVICE_TRUST_RESPONSE_INVALID',
  );
});

test('a list holds each device once and the asking one among them', () => {
  const other = { ...trusted, deviceId: '81', current: false };
  const list = { devices: [trusted, other], cooldownSeconds: 60, truncated: false };
  expect(parseDeviceTrustList(list).devices).toHaveLength(2);
  // In turn: two current devices, a repeated id, no current device, one second above the seven-day
  // limit, and a missing flag.
  for (const changes of [
    { devices: [trusted, { ...trusted, deviceId: '81' }] },
    { devices: [trusted, { ...other, deviceId: '80' }] },
    { devices: [other] },
    { cooldownSeconds: 604_801 },
    { truncated: undefined },
  ]) {
    expect(() => parseDeviceTrustList({ ...list, ...changes })).toThrow(
      'DEVICE_TRUST_RESPONSE_INVALID',
    );
  }
});
