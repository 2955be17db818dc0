/*
 * Takes a USDT deposit from a funding record to a payment on its way, in two stages. First a quote
 * and a permit are gathered, with nothing signed. Later, with the owner's authentication and under
 * the EVM send lock, the payment is signed and stored, its hash is bound at the service, and only
 * then is it broadcast. Sending again skips the signing and uses the stored payment. Both ways end
 * in one shared step, which has the service's record looked up once more before the broadcast.
 */
import type { Network } from '@/config/network';
import { networkIdToNetwork } from '@/config/networkConfigs';
import { clock } from '@/platform/clock/clock';
import { type EvmSendTurn, withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import {
  type AfterAbsence,
  carryOutPayment,
  type PayerScope,
} from '@/wallet/order-payments/carryOutPayment';
import type { PaymentNode } from '@/wallet/order-payments/paymentNode';
import { readPaymentStanding } from '@/wallet/order-payments/paymentStanding';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import {
  platformUSDTDepositIntent,
  platformUSDTDepositPermit,
} from './deposit/platformUSDTDepositIntent';
import {
  checkPlatformUSDTDepositQuote,
  openDepositNode,
  quotePlatformUSDTDeposit,
} from './deposit/platformUSDTDepositQuote';
import {
  bindPlatformUSDTDeposit,
  fetchPlatformUSDTFundingRecord,
  type PlatformUSDTFundingScope,
  preflightPlatformUSDTDeposit,
} from './deposit/platformUSDTFundingClient';
import type { PlatformUSDTFundingRecord } from './deposit/platformUSDTFundingRecords';
import {
  broadcastPlatformUSDTDeposit,
  signPlatformUSDTDeposit,
} from './deposit/signedPlatformUSDTDeposits';
import type { PlatformUSDTFundingIntent } from './platformUSDTFundingIntentStore';
import type { PendingPlatformUSDTDeposit } from './platformUSDTFundingState';

type PayingScope = PlatformUSDTFundingScope & PayerScope;

interface BoundDeposit {
  payer: PlatformUSDTFundingScope;
  node: PaymentNode;
  record: PlatformUSDTFundingRecord;
  turn: EvmSendTurn;
  afterAbsence: AfterAbsence;
}

/** All that a deposit needs before its owner is asked to sign. */
export async function preparePlatformUSDTDeposit(
  scope: PlatformUSDTFundingScope,
  record: PlatformUSDTFundingRecord,
): Promise<Pick<PendingPlatformUSDTDeposit, 'quote' | 'permit'>> {
  const quote = await quotePlatformUSDTDeposit(scope, record);
  scope.requireCurrent();
  const { chainId, transferNo, amount } = record;
  const { from, to, data } = platformUSDTDepositIntent(record, scope.address);
  const transaction = { chainId, from, to, data, value: '0x0', amount } as const;
  // Read before the request leaves, so the permit is dated from the asking and not from the
  // arrival of the answer. A monotonic clock does not jump when the device's time is changed.
  const requestedAt = clock.monotonicNow();
  const answer = await preflightPlatformUSDTDeposit(scope, transferNo, transaction);
  return { quote, permit: platformUSDTDepositPermit(record, scope.address, answer, requestedAt) };
}

/** Gives the record that names the payment, once that is on its way. */
export function payPlatformUSDTDeposit(
  scope: PayingScope,
  { intent, record, quote, permit }: PendingPlatformUSDTDeposit,
  authentication: PaymentAuthentication,
): Promise<PlatformUSDTFundingRecord> {
  return withEvmSendLock({ ...scope, network: networkOf(record) }, async (turn) => {
    const node = await openDepositNode(scope.requireCurrent, Number(record.chainId));
    // The quote is older than the owner's consent, so it is checked again here, under the lock and
    // before a key is opened.
    await checkPlatformUSDTDepositQuote(scope, node, record, quote);
    const signing = { scope, node, record, terms: quote.terms, permit, authentication, turn };
    const { txHash } = await signPlatformUSDTDeposit(signing);
    return carryOutPayment(intent.idempotencyKey, scope, async (payer, afterAbsence) => {
      // Binding has to come before sending: the broadcast refuses a record that is not "submitted"
      // with the very hash of the stored payment.
      const bound = await bindPlatformUSDTDeposit(payer, record.transferNo, txHash);
      const payersNode = { ...node, requireCurrent: payer.requireCurrent };
      await sendBound({ payer, node: payersNode, record: bound, turn, afterAbsence });
      return bound;
    });
  });
}

/** Sends once more what the service already looks for, unless that was replaced meanwhile. */
export async function resendPlatformUSDTDeposit(
  scope: PayingScope,
  { idempotencyKey }: PlatformUSDTFundingIntent,
  record: PlatformUSDTFundingRecord,
): Promise<void> {
  const network = networkOf(record);
  try {
    await withEvmSendLock({ ...scope, network }, (turn) =>
      carryOutPayment(idempotencyKey, scope, async (payer, afterAbsence) => {
        const node = await openDepositNode(payer.requireCurrent, Number(record.chainId));
        await sendBound({ payer, node, record, turn, afterAbsence });
      }),
    );
  } catch (error) {
    // Thrown when the record is not "submitted", has no hash or names another one than the stored
    // payment. Nothing stored here may be sent for it then, so the call ends without a failure.
    const isReplaced = error instanceof Error && error.message === 'TICKET_USDT_DEPOSIT_NOT_BOUND';
    if (isReplaced) return;
    // Without a hash there is no standing to look up, and the first error goes on as it is.
    const standing =
      record.txHash && (await readPaymentStanding({ ...scope, network }, record.txHash));
    throw standing === 'overtaken' ? new Error('TICKET_USDT_DEPOSIT_OVERTAKEN') : error;
  }
}

async function sendBound({ payer, node, record, turn, afterAbsence }: BoundDeposit): Promise<void> {
  // The record may have ended or got another hash since it was read, so it is compared again at
  // the last moment. Throwing here keeps the payment from being sent.
  const confirmRecord = async () => {
    const { status, txHash } = await fetchPlatformUSDTFundingRecord(payer, record.transferNo);
    if (status !== 'submitted' || txHash !== record.txHash) {
      throw new Error('TICKET_USDT_DEPOSIT_ENDED');
    }
  };
  await broadcastPlatformUSDTDeposit(payer, node, record, turn, () => afterAbsence(confirmRecord));
}

/**
 * Both callers ask for the network before they take the send lock, so an unknown chain fails with
 * nothing signed or sent.
 */
function networkOf({ chainId }: PlatformUSDTFundingRecord): Network {
  const network = networkIdToNetwork(Number(chainId));
  if (!network) throw new Error('TICKET_USDT_DEPOSIT_CHAIN_UNSUPPORTED');
  return network;
}
