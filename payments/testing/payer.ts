import { getAppApiBaseUrl } from '@/config/environment';
import { Network } from '@/config/network';
import type { TicketFundsSession } from '@/payments/funds/ticketFunds';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';

/** For tests: whoever pays in one of the app's ways, on BSC and with a PIN. */
export interface Payer {
  wallet: WalletRow;
  account: WalletAccountRow;
  privateKey: string;
  pin: string;
  /** Of the wallet-core session. */
  userId: string;
  /** In messaging. */
  socialUid: string;
  /** What every mail to the payer says. */
  emailCode: string;
  funds: TicketFundsSession;
}

/** Resolves once the payment is sent, and fails with the reason that the payer is told. */
export type PaymentWay = (payer: Payer) => Promise<void>;

export const PAYING_NETWORK = Network.BSC;

export function payerScope({ wallet, account }: Payer) {
  return {
    baseUrl: getAppApiBaseUrl(),
    walletId: wallet.id,
    accountId: account.id,
    address: account.address.toLowerCase(),
    requireCurrent: () => {},
  };
}
