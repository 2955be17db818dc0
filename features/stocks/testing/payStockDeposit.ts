/*
 * Makes a stock deposit by driving the deposit flow without a screen, in the order a user would:
 * load, choose the network, enter the amount, create, confirm. The payer's PIN answers each
 * request to authenticate.
 */
import { PAYING_NETWORK, type PaymentWay, payerScope } from '@/payments/testing/payer';
import { createDepositFlow, type DepositPorts } from '../deposit/createDepositFlow';

export const payStockDeposit: PaymentWay = async (payer) => {
  const scope = { ...payerScope(payer), userId: payer.userId };
  // Stands in for the page's request with callbacks that do nothing, as there is no view to close
  // or switch.
  const request = {
    hint: { source: 'deposit' },
    requireCurrent: () => {},
    displayed: () => true,
    close: () => {},
    switchNetwork: () => {},
  } as unknown as DepositPorts['request'];
  const flow = createDepositFlow({
    request,
    authorization: {
      scopeForCurrent: () => scope,
      authenticate: (run) => run({ kind: 'pin', credential: payer.pin }),
    },
    recovery: { beforeSend: async () => {} },
    enqueueTask: () => '',
  });
  await flow.load();
  const offered = flow.store.getState().networks?.find(({ network }) => network === PAYING_NETWORK);
  if (offered) flow.chooseNetwork(offered);
  flow.changeAmount('7');
  await flow.create();
  await flow.confirm();
  // The flow keeps its error in the store, so it is thrown here to make the payment reject.
  const { error } = flow.store.getState();
  if (error) throw new Error(error);
};
