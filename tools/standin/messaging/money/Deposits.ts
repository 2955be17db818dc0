/*
 * Keeps deposits in memory from the request for one until the chain has settled it. A record is
 * created with the exact transaction to sign, bound to the signed bytes that match it, and then
 * settled by looking at receipts; the status moves from created to submitted and on to credited,
 * reverted or mismatch. Only a paid deposit is booked to the person's social wallet. Nothing here
 * runs by itself, so advance has to be called before statuses or balances are read.
 */
import { randomBytes } from 'node:crypto';
import {
  encodeFunctionData,
  erc20Abi,
  type Hex,
  isHex,
  keccak256,
  parseTransaction,
  recoverTransactionAddress,
  type TransactionSerialized,
} from 'viem';
import { SOCIAL_WALLET_ASSETS, type SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { formatSocialWalletUnits } from '@/im/model/money/socialWalletUnits';
import type { EvmChains } from '../../chain/EvmChains';
import type { Conditions } from '../../conditions';
import { isRecord } from '../../http';
import { invalidRequest } from '../../wallet-core/envelope';
import type { Person } from '../people/People';
import { CUSTODY_ADDRESS } from './MoneyProofs';
import { refuseMoney } from './refuseMoney';
import { type SocialWallets, unitsOf } from './SocialWallets';

const CHAIN_ID = 56;
const LIFE = 30 * 60_000;

type Status = 'created' | 'submitted' | 'credited' | 'review' | 'reverted' | 'mismatch';
type Terms = { requestId: string; payer: string; asset: SocialWalletAsset; amount: string };
type Mined = {
  hash: Hex;
  status: Hex;
  blockNumber: Hex;
  blockHash: Hex;
  logs: { logIndex: Hex }[];
};

export type Deposit = Terms & {
  id: number;
  person: Person;
  units: bigint;
  reference: string;
  transaction: { chainId: number; to: string; value: string; data: Hex };
  status: Status;
  txHash: Hex | null;
  nonce: number | null;
  createdAt: number;
  updatedAt: number;
  mined: Mined | null;
};

/** Transfers on the chain that fill people's social wallets. */
export class Deposits {
  isOpen = true;
  /** So that no signed transaction is taken. */
  refusesBinds = false;
  /** The next records ask for this amount, whatever the phone wanted; "" for what it wanted. */
  asksFor = '';
  /** The oldest first. */
  readonly list: Deposit[] = [];

  constructor(
    private readonly conditions: Conditions,
    private readonly chains: EvmChains,
    private readonly wallets: SocialWallets,
  ) {}

  listOf(person: Person): Deposit[] {
    return this.list.filter((deposit) => deposit.person === person);
  }

  get(person: Person, id: string): Deposit {
    const found = this.listOf(person).find((deposit) => String(deposit.id) === id);
    return found ?? refuseMoney('SOCIAL_WALLET_DEPOSIT_NOT_FOUND', 404);
  }

  create(person: Person, asked: Terms): Deposit {
    // A repeated requestId returns the first record, even when deposits have since been closed or
    // the new amount differs.
    const known = this.listOf(person).find(({ requestId }) => requestId === asked.requestId);
    if (known) return known;
    if (!this.isOpen) refuseMoney('SOCIAL_WALLET_DEPOSIT_CLOSED');
    // The amount is turned into units and then formatted back, so the text in the record agrees
    // with the sum the transaction carries.
    const units = unitsOf(this.asksFor || asked.amount, asked.asset);
    const now = this.conditions.now();
    const deposit: Deposit = {
      ...asked,
      amount: formatSocialWalletUnits(units, asked.asset),
      id: this.list.length + 1,
      person,
      units,
      reference: randomBytes(16).toString('hex'),
      transaction: transactionFor(asked.asset, atomicOf(asked.asset, units)),
      status: 'created',
      txHash: null,
      nonce: null,
      createdAt: now,
      updatedAt: now,
      mined: null,
    };
    this.list.push(deposit);
    return deposit;
  }

  /** The signed bytes must make the very transfer; afterwards a deposit keeps them. */
  async bind(deposit: Deposit, rawTransaction: string): Promise<Deposit> {
    if (!isHex(rawTransaction)) throw invalidRequest('No transaction');
    const txHash = keccak256(rawTransaction);
    // Sending the same bytes again succeeds whatever the status or age, so a phone that lost the
    // answer can repeat the call.
    if (deposit.txHash === txHash) return deposit;
    const isOver = deposit.createdAt + LIFE <= this.conditions.now();
    if (this.refusesBinds || deposit.status !== 'created' || isOver) {
      refuseMoney('SOCIAL_WALLET_DEPOSIT_REFUSED');
    }
    const serializedTransaction = rawTransaction as TransactionSerialized;
    const sender = await recoverTransactionAddress({ serializedTransaction });
    // Parsing leaves out fields that are zero or empty, so a first transaction has no nonce and a
    // token transfer no value; the defaults fill them in.
    const { chainId, to, value = 0n, data = '0x', nonce = 0 } = parseTransaction(rawTransaction);
    // The recovered address is lower-cased, so payer must be stored in lower case to match.
    const isRight =
      chainId === CHAIN_ID &&
      sender.toLowerCase() === deposit.payer &&
      isWanted(deposit, to, data, value);
    if (!isRight) refuseMoney('SOCIAL_WALLET_DEPOSIT_MISMATCH');
    this.change(deposit, { status: 'submitted', txHash, nonce });
    return deposit;
  }

  /** Looks at the chain; to be called before an answer tells of money. */
  async advance(): Promise<void> {
    for (const deposit of this.list.filter(({ status }) => status === 'submitted')) {
      const mined = await this.findMined(deposit);
      // Another request may have looked at the same time.
      if (!mined || deposit.status !== 'submitted') continue;
      const { asset, units: available } = deposit;
      const isPaid = Number(mined.status) === 1 && mined.isWanted;
      // A wanted transfer that did not succeed is reverted; one that used the nonce for something
      // else is a mismatch, whether or not it succeeded.
      const failure = mined.isWanted ? 'reverted' : 'mismatch';
      // Set before the booking: together with the check above, and with no await between them, it
      // keeps two overlapping calls from crediting twice.
      this.change(deposit, { status: isPaid ? 'credited' : failure, mined });
      if (isPaid) this.wallets.book(deposit.person, { kind: 'Deposit', asset, available });
    }
  }

  describe(deposit: Deposit) {
    const { id, requestId, payer, asset, amount, units, reference, transaction } = deposit;
    const { status, txHash, nonce, createdAt, updatedAt, mined } = deposit;
    return {
      id,
      requestId,
      payer,
      asset,
      amount,
      amountAtomic: atomicOf(asset, units).toString(),
      chainId: CHAIN_ID,
      tokenAddress: SOCIAL_WALLET_ASSETS[asset].tokenAddress,
      recipient: CUSTODY_ADDRESS,
      reference,
      status,
      txHash,
      nonce,
      createdAt: new Date(createdAt).toISOString(),
      expiresAt: new Date(createdAt + LIFE).toISOString(),
      updatedAt: new Date(updatedAt).toISOString(),
      receiptBlock: Number(mined?.blockNumber ?? 0),
      receiptBlockHash: mined?.blockHash ?? '',
      logIndex: Number(mined?.logs[0]?.logIndex ?? 0),
      transaction,
    };
  }

  private change(deposit: Deposit, changes: Partial<Deposit>): void {
    Object.assign(deposit, changes, { updatedAt: this.conditions.now() });
  }

  /** What used the deposit's nonce: a payer who pays more for speed sends another transaction. */
  private async findMined({ payer, nonce, txHash, ...deposit }: Deposit) {
    const node = await this.chains.openFor(CHAIN_ID, []);
    const own = await node.request('eth_getTransactionReceipt', [txHash]);
    // bind already compared these bytes with the deposit, so the terms need no second look.
    if (isRecord(own)) return { ...(own as Mined), isWanted: true };
    // The count is the next free nonce: with nonce 7, a count of 7 means it is still unused and 8
    // that some transaction took it.
    const count = await node.request('eth_getTransactionCount', [payer, 'latest']);
    if (Number(count) <= Number(nonce)) return null;
    // The deposit's own hash has no receipt though the nonce is spent, so the payer's history is
    // searched for the transaction that took it.
    for (const { hash, from } of await node.history.transactionsOf(payer)) {
      const sent = await node.request('eth_getTransactionByHash', [hash]);
      if (from !== payer || !isRecord(sent) || Number(sent.nonce) !== nonce) continue;
      const receipt = (await node.request('eth_getTransactionReceipt', [hash])) as Mined;
      const { to, input, value } = sent as { to: string | null; input: Hex; value: Hex };
      return { ...receipt, isWanted: isWanted(deposit, to, input, BigInt(value)) };
    }
    return null;
  }
}

/**
 * Goes from packet units to the chain's smallest amounts. With 18 chain decimals and 6 packet
 * decimals, 5 units would become 5 * 10^12; packetDecimals must not be the larger, since a bigint
 * power refuses a negative exponent.
 */
function atomicOf(asset: SocialWalletAsset, units: bigint): bigint {
  const { chainDecimals, packetDecimals } = SOCIAL_WALLET_ASSETS[asset];
  return units * 10n ** BigInt(chainDecimals - packetDecimals);
}

function transactionFor(asset: SocialWalletAsset, amount: bigint): Deposit['transaction'] {
  const { tokenAddress } = SOCIAL_WALLET_ASSETS[asset];
  // Without a token address the asset is the chain's own coin, sent as value; otherwise the value
  // is zero, and amount and recipient sit in the call data.
  if (!tokenAddress) {
    return { chainId: CHAIN_ID, to: CUSTODY_ADDRESS, value: amount.toString(), data: '0x' };
  }
  const args = [CUSTODY_ADDRESS, amount] as const;
  const data = encodeFunctionData({ abi: erc20Abi, functionName: 'transfer', args });
  return { chainId: CHAIN_ID, to: tokenAddress, value: '0', data };
}

/**
 * Recipient, call data and value must all be equal. Only the given address is lower-cased, so the
 * deposit's own must already be so; a contract creation has no recipient and never matches.
 */
function isWanted(
  { transaction }: Pick<Deposit, 'transaction'>,
  to: string | null | undefined,
  data: Hex,
  value: bigint,
): boolean {
  return (
    to?.toLowerCase() === transaction.to &&
    data === transaction.data &&
    value === BigInt(transaction.value)
  );
}
