/*
 * Reads a transaction's receipt from an EVM node and draws from it the fee, whether it reverted,
 * and either the allowance the wallet gave or the transfers it took part in. A query goes first
 * through two maps shared by the whole module, one of finished receipts and one of reads under
 * way, so callers that ask for the same key at once share one request. In swap mode the logged
 * token transfers are described first, and only if none of them came in are the network's coins
 * looked for. A failed read ends as null and leaves nothing behind in either map.
 */
import { formatUnits, type Hash, type TransactionReceipt } from 'viem';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import type { TxRecordToken } from '@/payments/sent/txRecord';
import { createEvmClient, type EvmClient } from '@/wallet/evm/client';
import { sumWithdrawals } from '@/wallet/evm/tokenEvents';
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import { setBounded } from '../sources/boundedMap';
import { resolveErc20Meta } from './erc20Meta';
import type { KnownErc20Tokens } from './knownErc20Tokens';
import { toEvmAddress } from './toEvmAddress';
import { type LoggedTransfer, readWalletApproval, readWalletTransfers } from './walletEvents';

/** What to look for in a receipt: an allowance, or the other half of a swap. */
export type ReceiptMode = 'approve' | 'swap_leg';

export interface ReceiptTransfer {
  transferId: string;
  /**
   * The intersection makes the address certain, so whoever gets a transfer need not check for it.
   */
  token: TxRecordToken & { address: string };
  from: string;
  to: string;
  /** In the smallest unit. */
  value: string;
  amount: string;
}

export interface ReceiptEnrichment {
  /** In the smallest unit of the network's coin. */
  fee?: string;
  reverted: boolean;
  approve?: { tokenAddress: string; symbol?: string; spender: string };
  /** All that the wallet sent and got. */
  transfers: readonly ReceiptTransfer[];
}

export interface ReceiptQuery {
  network: Network;
  hash: string;
  /** In lower case. */
  wallet: string;
  mode: ReceiptMode;
  knownTokens: KnownErc20Tokens;
}

const NODE_TIMEOUT_MS = 3500;
const MAX_RECEIPTS = 300;

/** Receipts never change, so each is read once. */
const receipts = new Map<string, ReceiptEnrichment>();
/**
 * Reads still under way, under the same keys as the receipts. An entry goes when its read settles,
 * whether well or badly, so a failure doesn't block the next try.
 */
const reads = new Map<string, Promise<ReceiptEnrichment | null>>();

/** Null while the node has no answer: the next page load asks again. */
export async function fetchReceiptEnrichment(
  query: ReceiptQuery,
): Promise<ReceiptEnrichment | null> {
  const key = [query.network, query.hash, query.mode].join(':');
  const known = receipts.get(key) ?? reads.get(key);
  if (known) return known;
  const read = readReceipt(query)
    .then((receipt) => {
      // A null isn't stored: it means no usable answer yet, and keeping it would end all further
      // tries.
      if (receipt) setBounded(receipts, key, receipt, MAX_RECEIPTS);
      return receipt;
    })
    .catch(() => null)
    .finally(() => reads.delete(key));
  // The cleanup above can't run before this line, as promise callbacks wait until the current code
  // is done. So the entry is always set first and deleted later.
  reads.set(key, read);
  return read;
}

async function readReceipt(query: ReceiptQuery): Promise<ReceiptEnrichment | null> {
  const { network, hash, wallet, mode, knownTokens } = query;
  const client = await createEvmClient(network, { timeoutMs: NODE_TIMEOUT_MS });
  const receipt = await client.getTransactionReceipt({ hash: hash as Hash });
  // Only the node's hash is lowered here, so the query's has to come in lower case already; one
  // capital letter in it and the result is null.
  if (receipt.transactionHash.toLowerCase() !== hash) return null;
  // Some nodes leave the price out.
  const fee = receipt.gasUsed * (receipt.effectiveGasPrice ?? 0n);
  const reverted = receipt.status === 'reverted';
  const found = { fee: fee > 0n ? String(fee) : undefined, reverted, transfers: [] };

  if (mode === 'approve') {
    // A reverted transaction keeps no logs, so it comes back without an allowance but still with
    // its fee and the reverted mark.
    const approval = readWalletApproval(receipt.logs, wallet);
    if (!approval) return found;
    const { contract, spender } = approval;
    const symbol = knownTokens.get(contract)?.symbol;
    return { ...found, approve: { tokenAddress: contract, symbol, spender } };
  }
  // Nothing was moved, yet the fee was paid: the result has that and an empty list.
  if (reverted) return found;

  const logged = readWalletTransfers(receipt.logs, wallet);
  const transfers: ReceiptTransfer[] = [];
  for (const transfer of logged) {
    // One after the other, so the transfers stay in the order of the log. A token whose symbol and
    // decimals can't be resolved is left out.
    const described = await describeTransfer(client, transfer, query);
    if (described) transfers.push(described);
  }
  // This asks the logs and not the described transfers: a token that came in but couldn't be
  // described still counts as the half received, and no coins are looked for. A transfer from the
  // wallet to itself doesn't count.
  if (!logged.some(({ from, to }) => to === wallet && from !== wallet)) {
    const coins = await readNativeSwapInFromReceipt(client, wallet, receipt, fee);
    if (coins > 0n) transfers.push(describeCoins(coins, receipt, query));
  }
  return { ...found, transfers };
}

async function describeTransfer(
  client: EvmClient,
  { contract, logIndex, from, to, amount }: LoggedTransfer,
  { network, knownTokens }: ReceiptQuery,
): Promise<ReceiptTransfer | null> {
  const meta = await resolveErc20Meta(client, network, contract, knownTokens);
  if (!meta) return null;
  const { id, symbol, decimals } = meta;
  return {
    transferId: `receipt:${logIndex}:${contract}`,
    token: { id, symbol, address: contract, decimals },
    from,
    to,
    value: String(amount),
    amount: formatUnits(amount, decimals),
  };
}

function describeCoins(
  coins: bigint,
  receipt: TransactionReceipt,
  { network, wallet }: ReceiptQuery,
): ReceiptTransfer {
  // The contract that was called stands as the sender. A receipt without a recipient, as for a
  // newly created contract, names the wallet instead.
  const { symbol, decimals } = NetworkConfigs[network];
  return {
    transferId: 'receipt:native',
    token: { symbol, address: NATIVE_TOKEN_ADDRESS, decimals, is_native: 1 },
    from: toEvmAddress(receipt.to) || wallet,
    to: wallet,
    value: String(coins),
    amount: formatUnits(coins, decimals),
  };
}

/**
 * Coins that a contract pays out leave no log. The wallet's balance tells, as far back as the node
 * remembers; then what was unwrapped has to do.
 */
async function readNativeSwapInFromReceipt(
  client: EvmClient,
  wallet: string,
  { blockNumber, logs }: TransactionReceipt,
  fee: bigint,
): Promise<bigint> {
  const address = wallet as `0x${string}`;
  // The balance at the end of the block before is set against that at the end of this one. With
  // 100 before, 147 after and a fee of 3, the coins received are 147 - 100 + 3 = 50; without the
  // fee added back they would come out as 47. If either balance can't be read, the change counts
  // as 0.
  const change = await Promise.all([
    client.getBalance({ address, blockNumber: blockNumber - 1n }),
    client.getBalance({ address, blockNumber }),
  ]).then(
    ([before, after]) => after - before + fee,
    () => 0n,
  );
  // No gain, a loss and an unreadable balance all lead to the withdrawals in the log.
  return change > 0n ? change : sumWithdrawals(logs);
}
