/*
 * Leads a deposit from the state that the service reports to a signed and sent transaction. A
 * stored signature goes straight to finishDeposit, so the owner isn't asked again. An open,
 * unsigned record of the selected account has to pass clearWay, the quote, the owner's consent and
 * signing first.
 */
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { signAsPayer } from '@/wallet/order-payments/signAsPayer';
import { quoteSocialWalletDeposit } from './depositQuote';
import { clearWay, type DepositWork } from './depositWork';
import { depositPending, judgeEarlierDeposits } from './earlierDeposits';
import { finishDeposit } from './finishDeposit';
import { isDepositOpen, signSocialWalletDeposit } from './signDeposit';
import { readDepositSignature } from './storedDeposits';

/** Takes a deposit up where it stands. */
export async function resumeDeposit(steps: DepositWork, id: number): Promise<void> {
  const { scope, node, service, show } = steps;
  const record = await service.getDeposit(id);
  show({ deposit: record, quote: null });
  const signature = await readDepositSignature(scope, node, record);
  if (signature && record.payer.toLowerCase() !== scope.address) {
    // Another account has signed it before this one was selected.
    const payer = { address: record.payer, network: node.network };
    // The lock is taken for the address that signed, and its turn replaces the one in steps, which
    // was handed in for this call's own scope.
    return withEvmSendLock(payer, (turn) => finishDeposit({ ...steps, turn }, record, signature));
  }
  if (signature) return finishDeposit(steps, record, signature);
  // Else there is nothing left to do, or another phone does it.
  if (!isDepositOpen(record)) return;
  if (record.payer.toLowerCase() !== scope.address) {
    throw new Error('SOCIAL_WALLET_DEPOSIT_OTHER_PAYER');
  }
  await clearWay(steps);
  await payDeposit(steps, record);
}

/** Tells the owner what an unsigned deposit costs, and makes it once he agrees. */
export async function payDeposit(
  steps: DepositWork,
  record: SocialWalletDepositRecord,
): Promise<void> {
  const { ports, scope, service, node, turn, show } = steps;
  show({ deposit: record, quote: null });
  ports.requireAction('deposit_create');
  const deposits = await service.listPendingDeposits();
  show({ deposits });
  // The deposit being paid is pending too and would otherwise stand in its own way.
  const others = deposits.filter(({ id }) => id !== record.id);
  const { unsentNonces } = await judgeEarlierDeposits(scope, node, others);
  const quote = await quoteSocialWalletDeposit(scope, node, record);
  // An unsent payment is tolerated only on the very nonce that this quote would use. With a quoted
  // nonce of 7, unsent [7] passes, while [6] or [7, 8] throws.
  if (unsentNonces.some((nonce) => nonce !== quote.terms.nonce)) throw depositPending();
  show({ quote });
  await steps.askOwner();
  scope.requireCurrent();

  // The owner may take any time to answer, so status and expiry are judged on a fresh record, and
  // that one is signed.
  const latest = await service.getDeposit(record.id);
  show({ deposit: latest });
  // Another phone has made it while the owner was asked.
  if (latest.status !== 'created') return;
  requireOpen(latest);
  const signature = await signAsPayer(ports.authorization.authenticate, (authentication) =>
    signSocialWalletDeposit({ scope, node, record: latest, quote, authentication, turn }),
  );
  await finishDeposit(steps, latest, signature);
}

function requireOpen(record: SocialWalletDepositRecord): void {
  if (!isDepositOpen(record)) throw new Error('SOCIAL_WALLET_DEPOSIT_ALREADY_SUBMITTED');
}
