/*
 * Runs the grant request against a fake backend that lists one wallet with one address and records
 * each body posted for a grant. The recorded bodies show both what is sent and that a refused
 * registration sends nothing.
 */
import { startBackend, success } from '@/api/wallet-core/testing/backend';
import type { UCardScope } from '../api/ucardRequest';
import { requestUCardReservationDeviceGrant } from './reservationDeviceGrant';

const ADDRESS = '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266';
const PATH = '/wallet-app/v1/ucard/reservation-device';
/**
 * In lower case, unlike the registered address, so the lookup has to ignore case.
 */
const scope = { address: ADDRESS.toLowerCase(), requireCurrent: () => {} } as UCardScope;

function register(id: string, status = 'active') {
  const backend = startBackend();
  const address = { id, namespace: 'evm', address: ADDRESS };
  const wallet = { id: '1', status, source: 'created', addresses: [address] };
  backend.on('/wallet-app/v1/wallets', () => success({ list: [wallet] }));
  const bodies: string[] = [];
  backend.on(PATH, ({ body }) => {
    bodies.push(body);
    return success({ expiresAt: '2026-01-02T03:00:00Z', deviceGrant: 'grant' });
  });
  return bodies;
}

test('the grant is asked for the registered address and the request', async () => {
  const bodies = register('42');
  expect(await requestUCardReservationDeviceGrant(scope, 'request-1')).toBe('grant');
  expect(bodies).toEqual(['{"walletAddressId":42,"requestId":"request-1"}']);
});

// 42 is a sound id, so only the status can refuse the first. 007 has leading zeros, and
// 9007199254740993 is 2^53 + 1, which a number can't hold exactly.
test.each([
  ['42', 'disabled'],
  ['007', 'active'],
  ['9007199254740993', 'active'],
])('without a sound registration (%s, %s) nothing is asked', async (id, status) => {
  const bodies = register(id, status);
  const grant = requestUCardReservationDeviceGrant(scope, 'request-1');
  await expect(grant).rejects.toThrow('UCARD_DEVICE_PROOF_REQUIRED');
  expect(bodies).toEqual([]);
});
