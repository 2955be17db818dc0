/*
 * Shows the identity card of the signing account, or nothing when the account or its address is
 * missing.
 */
import { WalletAccountIdentityCard } from '../cards/WalletAccountIdentityCard';
import type { TransferSummary } from './transferSummary';

export function SigningAccount({ signingAccount }: Pick<TransferSummary, 'signingAccount'>) {
  return signingAccount?.address ? <WalletAccountIdentityCard identity={signingAccount} /> : null;
}
