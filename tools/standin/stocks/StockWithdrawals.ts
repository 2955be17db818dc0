/*
 * Takes USDT out of an account's funding or securities and pays it on the chain. `challenge` gives
 * the owner a text that holds a digest of the terms; `create` accepts only the terms that were
 * signed and lowers the balance at once. The payout itself waits for `query`, which pays, fails or
 * holds back as the conditions say. `list` and `history` only read, so a withdrawal that nobody
 * queries stays as it was submitted.
 */
import { type Hex, parseUnits } from 'viem';
import { sha256Hex } from '@/wallet/signing/sha256Hex';
import type { EvmChains } from '../chain/EvmChains';
import type { Conditions } from '../conditions';
import { isRecord } from '../http';
import type { Session } from '../wallet-core/deviceProof';
import { ApiCode, ApiRefusal, invalidRequest, refusal } from '../wallet-core/envelope';
import type { OwnerChallenges } from '../wallet-core/OwnerChallenges';
import { bookFunding, fundingOf, type StockAccount } from './StockAccounts';
import { STOCK_NETWORKS } from './stockNetworks';

/**
 * In USDT, and taken off what arrives rather than added to what leaves the account.
 */
const FEE = '1';
const HKD_PER_USDT = 7.8;
const PAGE_SIZE = 20;
/**
 * Every withdrawal uses the first network of the list.
 */
const [network] = STOCK_NETWORKS;
const { assetId, chainId, blockchain, decimals } = network;

type Texts = Record<string, string | undefined>;

/**
 * `terms` are the request's fields without the challenge and signature. `withdrawStatus` starts at
 * "1" and ends at "5" or, on failure, "6"; `status` stays SUBMITTED even when paid.
 */
type Withdrawal = {
  account: StockAccount;
  terms: Texts;
  createdAt: number;
  status: 'SUBMITTED' | 'WITHDRAW_FAILED';
  /** "5" is paid. */
  withdrawStatus: '1' | '5' | '6';
  txHash: Hex | null;
};

/** USDT that leaves people's stock accounts for their own wallets. */
export class StockWithdrawals {
  /** The oldest first. */
  private readonly withdrawals: Withdrawal[] = [];
  /**
   * Holds the payment itself, not its result, so queries that overlap wait for one transfer
   * instead of sending two.
   */
  private readonly payouts = new Map<Withdrawal, Promise<Hex>>();

  constructor(
    private readonly conditions: Conditions,
    private readonly chains: EvmChains,
    private readonly challenges: OwnerChallenges,
  ) {}

  /**
   * For FUNDING the answer is the USDT balance. Otherwise it is the securities in Hong Kong
   * dollars, and a pledge is also converted: "390" at 7.8 gives "50.00".
   */
  estimate(account: StockAccount, { source, pledgeAmount }: Texts) {
    const { userCode, securities } = account;
    const networks = [{ assetId, chainId, blockchain, decimals, withdrawFee: FEE }];
    if (source === 'FUNDING') {
      return { userCode, networks, funding: { fundingWithdrawable: fundingOf(account) } };
    }
    return {
      userCode,
      networks,
      pledge: {
        withdrawAssetId: assetId,
        withdrawableAmount: String(securities),
        fiatCurrency: 'HKD',
      },
      ...(pledgeAmount && { amount: (Number(pledgeAmount) / HKD_PER_USDT).toFixed(2) }),
    };
  }

  challenge(session: Session, account: StockAccount, terms: Texts) {
    const plan = planOf(account, terms);
    const target = targetOf(account, terms);
    const operation = 'pelvastra-withdrawal-create';
    return { ...this.challenges.issue(session, account, operation, target), plan };
  }

  async create(account: StockAccount, { challengeId, signature, ...terms }: Texts) {
    const target = await this.challenges.close(account, challengeId, signature);
    // The target is built again from the terms sent now, so a change to any field of the plan
    // after signing gives another digest and is refused.
    if (target !== targetOf(account, terms)) throw invalidRequest('Something else was signed');
    // Must precede `takeOut`, or a repeated request would be charged twice. From here to the push
    // nothing waits, so two equal requests cannot slip past each other.
    const known = this.find(account, terms.partnerRequestNo);
    if (known) return describe(known);
    // Throws when the balance is too small, before anything is recorded.
    this.takeOut(account, terms);
    const withdrawal: Withdrawal = {
      account,
      terms,
      createdAt: this.conditions.now(),
      status: 'SUBMITTED',
      withdrawStatus: '1',
      txHash: null,
    };
    this.withdrawals.push(withdrawal);
    return describe(withdrawal);
  }

  async query(account: StockAccount, { partnerRequestNo }: Texts) {
    const withdrawal = this.find(account, partnerRequestNo);
    if (!withdrawal) throw new ApiRefusal(404, ApiCode.missing, 'No such withdrawal');
    await this.advance(withdrawal);
    return describe(withdrawal);
  }

  /** The newest first; the cursor names how many came before. */
  history(account: StockAccount, { cursor = '0' }: Texts) {
    // `filter` makes a new array, so `reverse` leaves the stored order alone.
    const all = this.withdrawals.filter((item) => item.account === account).reverse();
    // With 45 withdrawals the first page holds 20 and gives cursor "20", the second gives "40",
    // and the third holds the last five and gives none.
    const end = Number(cursor) + PAGE_SIZE;
    return {
      items: all.slice(Number(cursor), end).map((item) => ({
        partnerRequestNo: item.terms.partnerRequestNo,
        source: item.terms.source,
        assetId,
        chainId,
        blockchain,
        amount: item.terms.amount,
        toAddress: item.account.address,
        createdAt: new Date(item.createdAt).toISOString(),
        order: describe(item),
      })),
      ...(all.length > end && { nextCursor: String(end) }),
    };
  }

  list() {
    return this.withdrawals.map(describe);
  }

  private find(account: StockAccount, requestNo?: string): Withdrawal | undefined {
    return this.withdrawals.find(
      (item) => item.account === account && item.terms.partnerRequestNo === requestNo,
    );
  }

  private takeOut(account: StockAccount, { source, amount = '', pledgeAmount }: Texts): void {
    // A CONTRACT withdrawal is counted in Hong Kong dollars by its pledge and never touches the
    // funding.
    if (source === 'CONTRACT') {
      if (Number(pledgeAmount) > account.securities) throw refusal('More than there is');
      account.securities -= Number(pledgeAmount);
      return;
    }
    if (parseUnits(amount, decimals) > account.funding) throw refusal('More than there is');
    bookFunding(account, `-${amount}`);
  }

  /** Pays on the chain, unless payouts are to wait or to fail. */
  private async advance(withdrawal: Withdrawal): Promise<void> {
    const { payouts } = this.conditions.stocks;
    // Only "1" can move on, so a paid or failed withdrawal is final and money is given back no
    // more than once.
    if (withdrawal.withdrawStatus !== '1' || payouts === 'wait') return;
    const { account, terms } = withdrawal;
    if (payouts === 'fail') {
      // The status changes before the money goes back, with no await between, so an overlapping
      // query finds it settled. A FUNDING amount returns to the funding, a CONTRACT pledge to the
      // securities.
      Object.assign(withdrawal, { status: 'WITHDRAW_FAILED', withdrawStatus: '6' });
      if (terms.source === 'FUNDING') bookFunding(account, terms.amount ?? '0');
      else account.securities += Number(terms.pledgeAmount);
      return;
    }
    const node = await this.chains.openFor(Number(chainId), []);
    // An amount of "25" pays out 24.
    const amount = parseUnits(terms.amount ?? '0', decimals) - parseUnits(FEE, decimals);
    const payout =
      this.payouts.get(withdrawal) ??
      node.payTokens(network.tokenContract, account.address, amount);
    // Stored before the await below; stored after it, a second query could start its own payment.
    this.payouts.set(withdrawal, payout);
    withdrawal.txHash = await payout;
    const receipt = await node.request('eth_getTransactionReceipt', [withdrawal.txHash]);
    // Without a receipt the status stays "1", though the hash is already shown, and the next query
    // looks again.
    if (isRecord(receipt)) withdrawal.withdrawStatus = '5';
  }
}

function describe({ terms, status, withdrawStatus, txHash }: Withdrawal) {
  const { partnerRequestNo = '' } = terms;
  return {
    partnerRequestNo,
    status,
    operationNo: `OP-${partnerRequestNo.slice(0, 8)}`,
    withdrawStatus,
    ...(txHash && { txHash }),
  };
}

/** The signed text holds a digest of these fields, in this order. */
function planOf(account: StockAccount, terms: Texts) {
  const { partnerRequestNo, source, amount, contractNo, pledgeAmount } = terms;
  return {
    externalUid: account.externalUid,
    userCode: account.userCode,
    partnerRequestNo,
    source,
    assetId,
    blockchain,
    amount,
    toAddress: account.address.toLowerCase(),
    ...(contractNo && { contractNo }),
    ...(pledgeAmount && { pledgeAmount }),
  };
}

/**
 * `challenge` and `create` both build the target here, so equal terms give equal text.
 * `JSON.stringify` drops undefined fields, so a missing field counts the same both times.
 */
function targetOf(account: StockAccount, terms: Texts): string {
  const plan = JSON.stringify(planOf(account, terms));
  return `pelvastra:${sha256Hex(terms.partnerRequestNo ?? '')}:${sha256Hex(plan)}`;
}
