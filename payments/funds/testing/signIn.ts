/*
 * Signs a wallet in to the funds account for tests, without the app's screens. It registers the
 * address of a private key, opens a device session, asks for a challenge, signs it with viem and
 * completes the login. The session is returned but not saved.
 */
import type { Hex } from 'viem';
import { privateKeyToAccount } from 'viem/accounts';
import { ensureSession } from '@/api/wallet-core/session';
import { registerWallet } from '@/api/wallet-core/walletRegistry';
import { getAppApiBaseUrl } from '@/config/environment';
import type { TicketFundsSession } from '../ticketFunds';
import { completeTicketFundsLogin, requestTicketFundsChallenge } from '../ticketFundsLogin';

const SOMEBODY: Hex = `0x${'ab'.repeat(32)}`;

/** A funds account at the running stand-in, signed in to as the app does it. */
export async function signIn(privateKey = SOMEBODY): Promise<TicketFundsSession> {
  const owner = privateKeyToAccount(privateKey);
  const address = owner.address.toLowerCase();
  const wallet = await registerWallet({ name: 'Mine', source: 'created', address });
  const device = await ensureSession();
  // Nothing switches the wallet here, so this scope never goes stale.
  const scope = { baseUrl: getAppApiBaseUrl(), address, requireCurrent: () => {} };
  const challenge = await requestTicketFundsChallenge(scope, device, wallet.addresses[0]?.id ?? '');
  const signature = await owner.signMessage({ message: challenge.message });
  return completeTicketFundsLogin(scope, device, challenge, signature);
}
