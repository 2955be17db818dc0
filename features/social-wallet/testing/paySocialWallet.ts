/*
 * Pays into the social wallet by running the deposit flow without a screen, with the payer's PIN
 * as the answer to each authentication.
 */
import { redPacketApi } from '@/im/requests/money/redPackets';
import { type PaymentWay, payerScope } from '@/payments/testing/payer';
import { createDepositFlow, type DepositFlow } from '../deposit/createDepositFlow';

export const paySocialWallet: PaymentWay = async (payer) => {
  const scope = { ...payerScope(payer), userId: payer.socialUid };
  const api = redPacketApi(scope);
  const wallet = await api.getWallet();
  const failures: unknown[] = [];
  const flow: DepositFlow = createDepositFlow({
    // Errors are collected here because the flow gets a promise that no longer rejects; the first
    // one is thrown at the end.
    run: (operation) => operation().catch((failure) => void failures.push(failure)),
    setBusy: (busy) => {
      // Once the flow is idle it is asked to confirm, in place of a user's press.
      if (!busy) void flow.confirmDeposit();
    },
    captureScope: () => scope.requireCurrent,
    openService: () => api,
    readWallet: () => wallet,
    reloadWallet: async () => {},
    readAsset: () => 'USDT',
    requireAction: () => {},
    authorization: {
      scopeForCurrent: () => scope,
      authenticate: (run) => run({ kind: 'pin', credential: payer.pin }),
      resolveWalletAddressId: async () => wallet.spendWalletAddressId ?? 0,
    },
    beforeSend: async () => {},
    enqueueTask: () => '',
  });
  await flow.showDeposit();
  const [open] = flow.store.getState().deposits;
  // A deposit that is already open is resumed, so a repeated run doesn't start a second one beside
  // it.
  await (open ? flow.resumeDeposit(open.id) : flow.prepareDeposit('10'));
  if (failures.length > 0) throw failures[0];
};
