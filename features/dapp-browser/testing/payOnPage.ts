/*
 * Makes a payment the way a site in the browser does, for tests that compare ways to pay: a page's
 * `eth_sendTransaction` goes through the send guard, which runs the signing step.
 */
import { PAYING_NETWORK, type PaymentWay } from '@/payments/testing/payer';
import { RECIPIENT } from '@/wallet/evm/testing/testChain';
import { guardDappSend } from '../requests/guardDappSend';
import { sendTransaction } from '../requests/signing';

const ORIGIN = 'https://dapp.example';

export const payOnPage: PaymentWay = async ({ account, privateKey }) => {
  const { address } = account;
  // The guard reads this same object each time, so it sees no change of page, account or network.
  const screen = {
    account,
    network: PAYING_NETWORK,
    address,
    focused: true,
    origin: ORIGIN,
    documents: 1,
    activityToken: '',
  };
  const request = {
    method: 'eth_sendTransaction',
    params: [{ from: address, to: RECIPIENT, value: '0x5' }],
    network: PAYING_NETWORK,
    origin: ORIGIN,
    address,
    // Confirms at once, with the page's parameters unchanged.
    requestConfirmation: async ({ params }: { params: readonly unknown[] }) =>
      ({ success: true, privateKey, params, securityRequestId: null }) as const,
  };
  await guardDappSend({ readInput: () => screen, beforeSend: async () => {} }, (_check, turn) =>
    sendTransaction(request, turn),
  );
};
