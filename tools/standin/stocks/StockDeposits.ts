/*
 * Follows deposits from the request to the credited balance. `create` records one and derives its
 * receiving address, `reportTransaction` ties a transaction to it, and `advance` moves the status
 * on by the clock and the chain's receipts. No timer runs: a status changes only when something
 * calls `advance`, so `list` shows what the last call left. Accounts are compared as objects, so
 * callers must pass the very object that the deposit was made with.
 */
import { getAddress, type Hex, isHash, keccak256, stringToHex } from 'viem';
import type { EvmChains } from '../chain/EvmChains';
import type { Conditions } from '../conditions';
import { isRecord } from '../http';
import { ApiCode, ApiRefusal, invalidRequest, refusal } from '../wallet-core/envelope';
import { bookFunding, type StockAccount } from './StockAccounts';
import { STOCK_NETWORKS, type StockNetwork } from './stockNetworks';

const TIME_TO_PAY = 15 * 60_000;

type Texts = Record<string, string | undefined>;

/**
 * CREATED turns into EXPIRED or TX_SUBMITTED, and the latter into CHAIN_CONFIRMED or TX_REVERTED.
 * The hash is set in the same step as TX_SUBMITTED.
 */
type Deposit = {
  account: StockAccount;
  requestNo: string;
  intentNo: string;
  network: StockNetwork;
  amount: string;
  receiver: Hex;
  expireTime: number;
  status: 'CREATED' | 'EXPIRED' | 'TX_SUBMITTED' | 'CHAIN_CONFIRMED' | 'TX_REVERTED';
  txHash: Hex | null;
};

/** USDT that people pay into their funding accounts, each payment to an address of its own. */
export class StockDeposits {
  private readonly deposits: Deposit[] = [];

  constructor(
    private readonly conditions: Conditions,
    private readonly chains: EvmChains,
  ) {}

  describeOptions() {
    return {
      networks: STOCK_NETWORKS,
      fundAccountAvailable: this.conditions.stocks.deposits,
      fundAccountBlockchains: STOCK_NETWORKS.map(({ blockchain }) => blockchain),
    };
  }

  /** A repeated request brings back what it made. */
  create(account: StockAccount, { partnerRequestNo = '', blockchain, amount = '' }: Texts) {
    // Looked up before the fields are checked, so a repeat gets the first deposit even if its
    // amount differs.
    const known = this.find(account, partnerRequestNo);
    if (known) return describe(known);
    const network = STOCK_NETWORKS.find((item) => item.blockchain === blockchain);
    // At most 18 decimals, as many as the funding account keeps, so no digit is lost when the
    // amount is booked. "12.5" passes; "-5", "1e3" and "12." do not.
    if (!network || !/^\d{1,20}(\.\d{1,18})?$/.test(amount)) throw invalidRequest('Which deposit?');
    if (Number(amount) < Number(network.minDepositAmount)) throw refusal('Less than the minimum');
    // The receiver is the first 42 characters of the hash, "0x" and 40 digits, which is the length
    // of an address; the same request number gives the same one again. Deposits are never removed,
    // so the list's length gives a fresh number: the first is DI00000001.
    const deposit: Deposit = {
      account,
      requestNo: partnerRequestNo,
      intentNo: `DI${String(this.deposits.length + 1).padStart(8, '0')}`,
      network,
      amount,
      receiver: getAddress(keccak256(stringToHex(partnerRequestNo)).slice(0, 42)),
      expireTime: this.conditions.now() + TIME_TO_PAY,
      status: 'CREATED',
      txHash: null,
    };
    this.deposits.push(deposit);
    return describe(deposit);
  }

  async query(account: StockAccount, { partnerRequestNo = '' }: Texts) {
    await this.advance();
    const deposit = this.find(account, partnerRequestNo);
    if (!deposit) throw new ApiRefusal(404, ApiCode.missing, 'No such deposit');
    return describe(deposit);
  }

  async reportTransaction(account: StockAccount, { intentNo, txHash }: Texts) {
    const deposit = this.deposits.find(
      (item) => item.account === account && item.intentNo === intentNo,
    );
    if (!deposit || !txHash || !isHash(txHash)) throw invalidRequest('Which deposit?');
    const node = await this.chains.openFor(Number(deposit.network.chainId), []);
    const sent = await node.request('eth_getTransactionByHash', [txHash]);
    // Nothing has changed yet at this point, so the same hash can be reported again once the node
    // knows it.
    if (!isRecord(sent)) throw refusal('PELVASTRA_DEPOSIT_TX_PENDING');
    // A token transfer goes to the contract and names its receiver only in the call data, as hex
    // digits without "0x".
    const receiver = deposit.receiver.slice(2).toLowerCase();
    const isPayment =
      String(sent.to).toLowerCase() === deposit.network.tokenContract.toLowerCase() &&
      String(sent.input).includes(receiver);
    if (!isPayment) throw refusal('PELVASTRA_DEPOSIT_TX_MISMATCH');
    // The first hash stays. A later report only brings the status up to date.
    if (!deposit.txHash) Object.assign(deposit, { txHash, status: 'TX_SUBMITTED' });
    await this.advance();
    return describe(deposit);
  }

  list() {
    return this.deposits.map(describe);
  }

  private find(account: StockAccount, requestNo: string): Deposit | undefined {
    return this.deposits.find((item) => item.account === account && item.requestNo === requestNo);
  }

  /** Ends what nobody paid, and credits what was mined. */
  async advance(): Promise<void> {
    for (const deposit of this.deposits) {
      const { status, expireTime, txHash, network, account, amount } = deposit;
      if (status === 'CREATED' && expireTime <= this.conditions.now()) deposit.status = 'EXPIRED';
      if (status !== 'TX_SUBMITTED') continue;
      const node = await this.chains.openFor(Number(network.chainId), []);
      const receipt = await node.request('eth_getTransactionReceipt', [txHash]);
      // Read afresh because another `advance` may have run during the awaits. Without the second
      // look, two overlapping calls would both credit the same deposit; from here to the booking
      // nothing waits.
      if (!isRecord(receipt) || deposit.status !== 'TX_SUBMITTED') continue;
      // The node gives the status as hex: "0x1" becomes 1 and means success.
      const isPaid = Number(receipt.status) === 1;
      deposit.status = isPaid ? 'CHAIN_CONFIRMED' : 'TX_REVERTED';
      if (isPaid) bookFunding(account, amount);
    }
  }
}

function describe(deposit: Deposit) {
  const { account, network, txHash } = deposit;
  return {
    network,
    fromAddress: account.address,
    intent: {
      intentNo: deposit.intentNo,
      partnerRequestNo: deposit.requestNo,
      assetId: network.assetId,
      blockchain: network.blockchain,
      target: { type: 'FUND_ACCOUNT' },
      expectedAmount: deposit.amount,
      fromAddress: account.address,
      toAddress: deposit.receiver,
      expireTime: deposit.expireTime,
      status: deposit.status,
      ...(txHash && { txHash }),
    },
  };
}
