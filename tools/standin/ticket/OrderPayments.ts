import { getAddress, type Hex, keccak256, parseTransaction, recoverTransactionAddress } from 'viem';
import { buildPaymentData, type PaymentKind } from '@/wallet/order-payments/paymentData';
import type { EvmChains } from '../chain/EvmChains';
import { isRecord } from '../http';
import { invalidRequest, refusal } from '../wallet-core/envelope';

/** What people pay in, and where. */
export const PAYMENT_TOKEN = {
  chainId: 56,
  address: '0x55d398326f99059fF775485246999027B3197955',
  decimals: 18,
} as const;

/** An order that its owner pays with one transfer of tokens, which names the order. */
export type PaidOrder = {
  number: string;
  payer: string;
  receiver: Hex;
  /** In base units. */
  amount: bigint;
  /** Where it isn't the usual one. */
  token?: { chainId: number; address: string };
  /** Of the newest transaction that was announced for it. */
  txHash: Hex | null;
};

/** "mismatch": something else was paid than what the order asks for. */
export type PaymentOutcome = 'paid' | 'failed' | 'cancelled' | 'mismatch';

type Replacement = { originalTxHash: Hex; txHash: Hex; action: unknown; nonce: number };
type SentTransaction = { from: string; to: string | null; input: string };

/** Waits for the payments of one service's orders, and follows those that are replaced. */
export class OrderPayments<Order extends PaidOrder> {
  private readonly waiting = new Map<Order, Replacement[]>();

  constructor(
    private readonly options: {
      chains: EvmChains;
      kind: (typeof PaymentKind)[keyof typeof PaymentKind];
      /** What the service calls the order's number. */
      numberName: 'orderNo' | 'transferNo';
      onMined: (order: Order, outcome: PaymentOutcome) => void;
    },
  ) {}

  /** The calldata that pays the order. */
  dataFor({ receiver, amount, number }: PaidOrder): Hex {
    return buildPaymentData({ kind: this.options.kind, receiver, amount, reference: number });
  }

  /** From now on the order counts as paid once this transaction is mined. */
  expect(order: Order, txHash: Hex): void {
    order.txHash = txHash;
    this.waiting.set(order, []);
  }

  /** Looks at the chain; to be called before an answer tells of orders. */
  async advance(): Promise<void> {
    for (const [order, replacements] of [...this.waiting]) {
      for (const hash of hashesOf(order, replacements)) {
        const outcome = await this.readOutcome(order, replacements, hash);
        if (!outcome || !this.waiting.delete(order)) continue;
        order.txHash = hash;
        this.options.onMined(order, outcome);
      }
    }
  }

  /** What a payer's app asks for before it replaces a transaction. */
  listPending(payer: string) {
    const orders = [...this.waiting].filter(([order]) => order.payer === payer);
    return {
      items: orders.map(([order]) => this.describe(order)),
      replacements: orders.flatMap(([order, replacements]) =>
        replacements.map((item) => ({ ...this.describe(order), ...item, status: 'pending' })),
      ),
      hasMore: false,
    };
  }

  async replace(payer: string, body: unknown) {
    const { originalTxHash, rawTransaction, action } = isRecord(body) ? body : {};
    if (typeof rawTransaction !== 'string') throw invalidRequest('Which transaction?');
    const found = [...this.waiting].find(
      ([order, replacements]) =>
        order.payer === payer && hashesOf(order, replacements).includes(originalTxHash as Hex),
    );
    const raw = rawTransaction as Parameters<
      typeof recoverTransactionAddress
    >[0]['serializedTransaction'];
    const sender = await recoverTransactionAddress({ serializedTransaction: raw });
    if (!found || sender.toLowerCase() !== payer) throw refusal('No such payment is expected');
    const [order, replacements] = found;
    const txHash = keccak256(raw);
    if (!hashesOf(order, replacements).includes(txHash)) {
      const { nonce = 0 } = parseTransaction(raw);
      replacements.push({ originalTxHash: originalTxHash as Hex, txHash, action, nonce });
    }
    order.txHash = txHash;
    return this.describe(order);
  }

  private describe({ number, txHash, payer, token = PAYMENT_TOKEN }: Order) {
    const walletAddress = getAddress(payer);
    const { chainId } = token;
    return { [this.options.numberName]: number, txHash, chainId, walletAddress };
  }

  private async readOutcome(
    order: Order,
    replacements: Replacement[],
    hash: Hex,
  ): Promise<PaymentOutcome | null> {
    const { token = PAYMENT_TOKEN } = order;
    const node = await this.options.chains.openFor(token.chainId, []);
    const receipt = await node.request('eth_getTransactionReceipt', [hash]);
    if (!isRecord(receipt)) return null;
    const isCancellation = replacements.some(
      ({ txHash, action }) => txHash === hash && action === 'cancel',
    );
    if (isCancellation) return 'cancelled';
    const { from, to, input } = (await node.request('eth_getTransactionByHash', [
      hash,
    ])) as SentTransaction;
    const isPayment =
      from === order.payer && to === token.address.toLowerCase() && input === this.dataFor(order);
    if (!isPayment) return 'mismatch';
    return Number(receipt.status) === 1 ? 'paid' : 'failed';
  }
}

/** Any of them may be mined, but only one. */
function hashesOf({ txHash }: PaidOrder, replacements: Replacement[]): Hex[] {
  const hashes = replacements.flatMap((item) => [item.originalTxHash, item.txHash]);
  return [...new Set(txHash ? [txHash, ...hashes] : hashes)];
}
