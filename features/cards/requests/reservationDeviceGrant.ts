/*
 * Finds the id under which the scope's address is registered and trades it, with the request id,
 * for a grant. `requireCurrent` runs again after each answer, before anything is made of it.
 */
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { findRegisteredEvmAddress, listWallets } from '@/api/wallet-core/walletRegistry';
import type { UCardScope } from '../api/ucardRequest';
import { id, record, string, time } from '../records/values';

const PATH = '/wallet-app/v1/ucard/reservation-device';
const REGISTRY_ID = /^[1-9]\d*$/;

/** The service's word that a reservation comes from a verified device; good for one request. */
export async function requestUCardReservationDeviceGrant(
  { baseUrl, address, requireCurrent }: UCardScope,
  requestId: string,
): Promise<string> {
  const options = { baseUrl, requireCurrent, privateBody: true };
  requireCurrent();
  const wallets = await listWallets(options);
  requireCurrent();
  const registered = findRegisteredEvmAddress(wallets, address);
  const walletAddressId = Number(registered?.id);
  // The pattern refuses a missing id, zero and leading zeros. The second test refuses ids that
  // `Number` would round: 9007199254740993 would become ...992 and name another address.
  const isKnown = REGISTRY_ID.test(registered?.id ?? '') && Number.isSafeInteger(walletAddressId);
  if (!isKnown) throw proofRequired();

  const body = { walletAddressId, requestId: id(requestId) };
  const answer = record(await authorizedRequest(PATH, { ...options, method: 'POST', body }));
  requireCurrent();
  // Called for its check alone: an answer without a readable expiry is refused, but the time isn't
  // handed on.
  time(answer.expiresAt);
  const grant = string(answer.deviceGrant);
  if (!grant) throw proofRequired();
  return grant;
}

function proofRequired(): Error {
  return new Error('UCARD_DEVICE_PROOF_REQUIRED');
}
