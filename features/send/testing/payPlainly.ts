import { PAYING_NETWORK, type PaymentWay } from '@/payments/testing/payer';
import { RECIPIENT } from '@/wallet/evm/testing/testChain';
import { executeTransferPlan } from '../flow/executeTransferPlan';

/** Pays more for gas than all others do: nodes would drop these for it. */
const GAS_PRICE = 50_000_000_000n;

export const payPlainly: PaymentWay = async ({ account, privateKey }) => {
  const amount = { to: RECIPIENT, uiAmount: '0.01' };
  const params = { network: PAYING_NETWORK, ...amount, gas: 21_000n, gasPrice: GAS_PRICE };
  await executeTransferPlan(
    { address: account.address, privateKey },
    { kind: 'evm_native', params },
  );
};
