/*
 * Finds out in two requests whether a wallet has an email: first the user's wallets, to get the id
 * of the verified address, then the state for that id. An unbound wallet comes back with the scope
 * that the email form needs to send a code. The owner is fixed at the start and checked again
 * after each answer.
 */
import { isRecord } from '@/api/isRecord';
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { listWallets } from '@/api/wallet-core/walletRegistry';
import { socialWalletAddress } from '@/wallet/signing/socialWalletAddress';
import { type EmailVerificationScope, readPelvastraEmailDomains } from '../launch/emailScope';
import {
  findVerifiedWalletAddressId,
  getBoundOwner,
  requirePelvastraWalletOwner,
} from '../launch/stockWallet';
import { WALLET_EMAIL_ROOT } from './emailVerificationApi';

export type WalletEmailState =
  | { status: 'wallet-required' }
  | { status: 'bound'; email: string }
  | { status: 'unbound'; scope: EmailVerificationScope };

/** Whether an email is bound to a wallet. */
export async function readWalletEmailState(
  text: string,
  baseUrl: string,
  requireCaller: () => void,
): Promise<WalletEmailState> {
  const wanted = socialWalletAddress(text);
  if (!wanted) return { status: 'wallet-required' };
  const owner = await getBoundOwner(requireCaller);
  const requireCurrent = () => requirePelvastraWalletOwner(owner, requireCaller);
  const options = { baseUrl, requireCurrent, privateBody: true };
  const wallets = await listWallets(options);
  requireCurrent();
  const walletAddressId = findVerifiedWalletAddressId(
    wallets,
    ({ namespace, address }) =>
      namespace === wanted.namespace && socialWalletAddress(address)?.address === wanted.address,
  );
  if (!walletAddressId) return { status: 'wallet-required' };
  const answer = await authorizedRequest(`${WALLET_EMAIL_ROOT}/state`, {
    ...options,
    method: 'POST',
    body: { walletAddressId },
  });
  requireCurrent();
  if (
    isRecord(answer) &&
    answer.bound === true &&
    typeof answer.email === 'string' &&
    answer.email
  ) {
    return { status: 'bound', email: answer.email };
  }
  const allowedDomains = isRecord(answer) && readPelvastraEmailDomains(answer.emailDomains);
  // The answer must say false outright. One that claims to be bound but has no email ends here
  // too, as does an unbound one without readable domains.
  if (!isRecord(answer) || answer.bound !== false || !allowedDomains) {
    throw new Error('WALLET_EMAIL_STATE_INVALID');
  }
  const scope = { owner, baseUrl, walletAddressId, allowedDomains, walletEmail: true } as const;
  return { status: 'unbound', scope };
}
