import { socialWalletDepositIntent } from '@/im/model/money/depositIntent';
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import { SOCIAL_WALLET_ASSETS } from '@/im/model/money/socialWalletPolicy';
import { recordSentPayment } from '@/payments/sent/recordSentPayment';
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import { type AfterAbsence, carryOutPayment } from '@/wallet/order-payments/carryOutPayment';
import type { DepositWork } from './depositWork';
import {
  bindSocialWalletDepositSignature,
  broadcastSocialWalletDeposit,
  isBoundTo,
  notBound,
} from './sendDeposit';
import type { DepositSignature } from './storedDeposits';

/**
 * Sends what is signed, whether or not its page is still there. The service hears of it before any
 * node does.
 */
export function finishDeposit(
  steps: DepositWork,
  record: SocialWalletDepositRecord,
  signature: DepositSignature,
): Promise<void> {
  const { requirePayer, payerService: service } = steps;
  const payer = { ...steps.scope, requirePayer };
  return carryOutPayment(record.requestId, payer, (scope, afterAbsence) => {
    const node = { ...steps.node, requireCurrent: scope.requireCurrent };
    return bindAndSend({ ...steps, scope, service, node }, record, signature, afterAbsence);
  });
}

async function bindAndSend(
  steps: DepositWork,
  record: SocialWalletDepositRecord,
  signature: DepositSignature,
  afterAbsence: AfterAbsence,
): Promise<void> {
  const { scope, service, node, turn, show } = steps;
  const bound = record.status === 'created' ? await bind(steps, record, signature) : record;
  show({ deposit: bound, quote: null });
  // Else it is over, or another phone has made it.
  if (!isBoundTo(bound, signature)) return;
  const requireAwaited = async () => {
    const latest = await service.getDeposit(bound.id);
    show({ deposit: latest });
    if (!isBoundTo(latest, signature)) throw notBound();
  };
  try {
    await broadcastSocialWalletDeposit(scope, node, bound, turn, () =>
      afterAbsence(requireAwaited),
    );
  } catch (error) {
    // The node's answer may have got lost: the service sees for itself what has arrived.
    const { status } = await refresh(steps, bound).catch(() => bound);
    if (status !== 'credited') throw error;
  }
  await recordDeposit(steps, bound, signature);
  // What became of the money is told already; the rest can be read anew at any time.
  await refresh(steps, bound).catch(() => undefined);
}

async function bind(
  { scope, service, show }: DepositWork,
  record: SocialWalletDepositRecord,
  signature: DepositSignature,
): Promise<SocialWalletDepositRecord> {
  try {
    return await bindSocialWalletDepositSignature(scope, record, (rawTransaction) =>
      service.bindDeposit(record.id, rawTransaction),
    );
  } catch (error) {
    // Only the answer may have got lost.
    const latest = await service.getDeposit(record.id).catch(() => record);
    show({ deposit: latest, quote: null });
    if (isBoundTo(latest, signature)) return latest;
    throw error;
  }
}

/** Later sends from the address must know what they wait for. */
async function recordDeposit(
  { scope, node, ports }: DepositWork,
  record: SocialWalletDepositRecord,
  { txHash, nonce }: DepositSignature,
): Promise<void> {
  const { walletId, accountId, address } = scope;
  // Another account has paid, before this one was chosen: it doesn't belong in this one's history.
  if (record.payer.toLowerCase() !== address) return;
  const { receiver, asset } = socialWalletDepositIntent(record, address);
  const { tokenAddress, displaySymbol, chainDecimals } = SOCIAL_WALLET_ASSETS[asset];
  const payment = {
    walletId,
    accountId,
    address,
    network: node.network,
    txHash,
    receiver,
    token: {
      address: tokenAddress || NATIVE_TOKEN_ADDRESS,
      symbol: displaySymbol,
      decimals: chainDecimals,
    },
    amount: record.amount,
    nonce,
  };
  await recordSentPayment(payment, ports.enqueueTask);
}

async function refresh(
  { service, show }: DepositWork,
  { id }: SocialWalletDepositRecord,
): Promise<SocialWalletDepositRecord> {
  const deposit = await service.getDeposit(id);
  show({ deposit });
  show({ deposits: await service.listPendingDeposits() });
  return deposit;
}
