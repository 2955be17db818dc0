/*
 * Moves USDT into and out of funds accounts and keeps a record of each transfer, whose status
 * decides what can happen next. A deposit passes from preflight() to bind(), and the account is
 * credited when the payment is reported as mined and paid. A withdrawal leaves the account when it
 * is created and is sent on the chain by advance(), which has to be called again and again for
 * transfers to move on. Outcomes end in settle(), which books a deposit or a refund.
 */
import { type Hex, parseUnits } from 'viem';
import { PaymentKind } from '@/wallet/order-payments/paymentData';
import type { EvmChains } from '../chain/EvmChains';
import type { Conditions } from '../conditions';
import { isRecord } from '../http';
import { ApiCode, ApiRefusal, invalidRequest, refusal } from '../wallet-core/envelope';
import { OrderPayments, PAYMENT_TOKEN, type PaymentOutcome } from './OrderPayments';
import { readTexts } from './orderRequests';
import type { TicketAccount } from './TicketAccount';
import { toTicketTime } from './ticketTime';
import { describePaymentToken, type TransferStatus, type UsdtTransfer } from './transferRecords';

const RECEIVER = '0x6f1d2c3b4a5968778695a4b3c2d1e0f123456789';
/**
 * Includes the state that preflight() itself sets, so the check can be repeated before paying.
 */
const PAYABLE: readonly TransferStatus[] = ['awaiting_payment', 'preflight_ready'];
/**
 * 'review_required' doesn't close a transfer for good: settle() only turns away completed ones, so
 * setStatus() can still decide it.
 */
const OUTCOMES: Record<PaymentOutcome, TransferStatus> = {
  paid: 'completed',
  failed: 'failed',
  cancelled: 'cancelled',
  mismatch: 'review_required',
};

/** Moves USDT between people's wallets on the chain and their funds accounts. */
export class UsdtFunding {
  /** The oldest first. */
  private readonly transfers: UsdtTransfer[] = [];
  private readonly payments: OrderPayments<UsdtTransfer>;
  /**
   * One promise for each withdrawal, so a later advance() waits for the payment already sent
   * instead of paying again.
   */
  private readonly payouts = new Map<UsdtTransfer, Promise<Hex>>();

  constructor(
    private readonly conditions: Conditions,
    private readonly chains: EvmChains,
  ) {
    this.payments = new OrderPayments({
      chains,
      kind: PaymentKind.UsdtDeposit,
      numberName: 'transferNo',
      onMined: (transfer, outcome) => this.settle(transfer, OUTCOMES[outcome]),
    });
  }

  preview(account: TicketAccount) {
    // When deposits are closed the receiving address is left out altogether, because spreading
    // false adds no field.
    const { deposits, withdrawals, withdrawMinimum } = this.conditions.ticket;
    return {
      depositEnabled: deposits,
      withdrawalEnabled: withdrawals,
      ...describePaymentToken(),
      ...(deposits && { depositAddress: RECEIVER }),
      withdrawMinimum,
      platformAvailable: account.balance('usdt').available.toFixed(),
    };
  }

  /** The newest first. */
  listOf(account: TicketAccount): UsdtTransfer[] {
    return this.transfers.filter((transfer) => transfer.account === account).reverse();
  }

  get(account: TicketAccount, number: string): UsdtTransfer {
    const found = this.listOf(account).find((transfer) => transfer.number === number);
    if (!found) throw new ApiRefusal(404, ApiCode.missing, 'No such transfer');
    return found;
  }

  /** A repeated key brings back what it made. */
  create(account: TicketAccount, body: unknown): UsdtTransfer {
    const { idempotencyKey: key = '', direction, amount = '' } = readTexts(body);
    // The pattern alone would let '0.00' through, so the amount also has to be above zero as a
    // number.
    const isValid =
      /^uf-[\da-f]{32}$/.test(key) &&
      (direction === 'deposit' || direction === 'withdrawal') &&
      /^\d{1,28}(\.\d{1,18})?$/.test(amount) &&
      Number(amount) > 0;
    if (!isValid) throw invalidRequest('Invalid transfer');
    // Has to come before takeOut(), or a repeated withdrawal would be taken from the account
    // twice. Only the account's own transfers are searched, so equal keys of two accounts don't
    // meet.
    const known = this.listOf(account).find((transfer) => transfer.key === key);
    if (known) return known;

    const time = this.conditions.now();
    const isDeposit = direction === 'deposit';
    // May refuse, and runs before the transfer is listed, so a refused withdrawal leaves no record
    // and its key can be used again.
    if (!isDeposit) this.takeOut(account, amount, time);
    else if (!this.conditions.ticket.deposits) throw refusal('Deposits are closed');
    const digits = toTicketTime(time).replace(/\D/g, '');
    // The amount is kept twice: in the token's smallest units for the chain, and as the text that
    // was sent for the bookings. With 6 decimals '1.5' would become 1500000.
    const transfer: UsdtTransfer = {
      number: `UF${digits}${String(this.transfers.length).padStart(3, '0')}ZNT`,
      payer: account.address,
      receiver: RECEIVER,
      amount: parseUnits(amount, PAYMENT_TOKEN.decimals),
      txHash: null,
      account,
      key,
      direction,
      text: amount,
      status: isDeposit ? 'awaiting_payment' : 'payout_queued',
      createdAt: time,
      submittedAt: isDeposit ? null : time,
      completedAt: null,
    };
    this.transfers.push(transfer);
    return transfer;
  }

  preflight(transfer: UsdtTransfer, body: unknown) {
    const { chainId, address, decimals } = PAYMENT_TOKEN;
    const { from = '', to = '', data, value, chainId: chain } = readTexts(body);
    // The payment must call the token's contract on the right chain with exactly the expected data
    // and no native coin. Only the incoming sender is lowercased, so the account's address has to
    // be in lower case already.
    const isRight =
      chain === String(chainId) &&
      from.toLowerCase() === transfer.payer &&
      to.toLowerCase() === address.toLowerCase() &&
      data === this.payments.dataFor(transfer) &&
      value === '0x0';
    // A withdrawal starts as 'payout_queued', which isn't payable, so it is refused here.
    if (!isRight || !PAYABLE.includes(transfer.status)) throw refusal('This cannot be paid');
    transfer.status = 'preflight_ready';
    return {
      allowed: true,
      chainId: String(chainId),
      from,
      tokenAddress: address,
      receiver: RECEIVER,
      decimals,
      amount: transfer.text,
    };
  }

  /** A transfer keeps the first hash that it is given. */
  bind(transfer: UsdtTransfer, body: unknown): UsdtTransfer {
    const { txHash = '' } = readTexts(body);
    // Once the transfer carries this hash, a repeat returns here; the check of the status below
    // would refuse it.
    if (transfer.txHash === txHash) return transfer;
    // Makes preflight() a condition for binding a hash.
    if (transfer.status !== 'preflight_ready') throw refusal('This transfer has ended');
    transfer.status = 'submitted';
    transfer.submittedAt = this.conditions.now();
    this.payments.expect(transfer, txHash as Hex);
    return transfer;
  }

  pendingOf({ address }: TicketAccount) {
    return this.payments.listPending(address);
  }

  replace({ address }: TicketAccount, body: unknown) {
    return this.payments.replace(address, body);
  }

  /** Books what was mined, and pays out what is due. */
  async advance(): Promise<void> {
    // Deposits are handled first, then queued withdrawals are paid one after another, each awaited
    // before the next.
    await this.payments.advance();
    for (const transfer of this.transfers) {
      if (transfer.status === 'payout_queued') await this.payOut(transfer);
    }
  }

  /** As if somebody at the service had decided so. */
  setStatus(number: string, status: string): void {
    const transfer = this.transfers.find((item) => item.number === number);
    // An unknown number is ignored. Going through settle() means that a decision made by hand
    // books the same credit or refund as an outcome from the chain.
    if (transfer) this.settle(transfer, status as TransferStatus);
  }

  private takeOut(account: TicketAccount, amount: string, time: number): void {
    const { withdrawals, withdrawMinimum } = this.conditions.ticket;
    if (!withdrawals) throw refusal('Withdrawals are closed');
    if (Number(amount) < Number(withdrawMinimum)) throw refusal('Less than the minimum');
    // Leaves the balance at once, so the amount can't be spent again while the payout waits.
    // settle() gives it back if the withdrawal fails or is cancelled.
    account.book('withdrawal', time, [{ asset: 'usdt', available: `-${amount}` }]);
  }

  private async payOut(transfer: UsdtTransfer): Promise<void> {
    const node = await this.chains.openFor(PAYMENT_TOKEN.chainId, []);
    // For a withdrawal the payer field holds the account's own address, which is where the tokens
    // go.
    const { payer, amount } = transfer;
    const payout =
      this.payouts.get(transfer) ?? node.payTokens(PAYMENT_TOKEN.address, payer as Hex, amount);
    // No await stands between looking up and storing the promise, so two overlapping calls of
    // advance() share one payment.
    this.payouts.set(transfer, payout);
    transfer.txHash = await payout;
    const receipt = await node.request('eth_getTransactionReceipt', [transfer.txHash]);
    // Without a receipt the transfer stays 'payout_queued', and the next advance() asks again with
    // the same hash.
    if (isRecord(receipt)) this.settle(transfer, 'completed');
  }

  private settle(transfer: UsdtTransfer, status: TransferStatus): void {
    // Completed is final, so a payment mined after setStatus() has completed the deposit isn't
    // credited a second time.
    if (transfer.status === 'completed') return;
    const time = this.conditions.now();
    const { account, direction, text } = transfer;
    // Only a withdrawal took money beforehand, so only it is paid back. A deposit that fails books
    // nothing.
    const isPaidBack =
      direction === 'withdrawal' && (status === 'failed' || status === 'cancelled');
    if (isPaidBack || (direction === 'deposit' && status === 'completed')) {
      account.book(isPaidBack ? 'refund' : 'deposit', time, [{ asset: 'usdt', available: text }]);
    }
    transfer.status = status;
    transfer.completedAt = time;
  }
}
