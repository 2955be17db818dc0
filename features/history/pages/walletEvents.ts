import { toEventSelector } from 'viem';
import { isTransactionHash } from '../sources/fieldChecks';
import { toEvmAddress } from './toEvmAddress';

const TRANSFER = toEventSelector('Transfer(address,address,uint256)');
const APPROVAL = toEventSelector('Approval(address,address,uint256)');
/** How a wrapped coin tells that it was turned back into the coin. */
const WITHDRAWAL = toEventSelector('Withdrawal(address,uint256)');

export interface ReceiptLog {
  address: string;
  topics: readonly string[];
  data: string;
  logIndex: number | null;
}

export interface LoggedTransfer {
  logIndex: number;
  contract: string;
  from: string;
  to: string;
  amount: bigint;
}

/** The ERC-20 transfers from or to the wallet, whose address is in lower case. */
export function readWalletTransfers(logs: readonly ReceiptLog[], wallet: string): LoggedTransfer[] {
  return logs.flatMap((log, position) => {
    const contract = toEvmAddress(log.address);
    const from = readTopicAddress(log.topics[1]);
    const to = readTopicAddress(log.topics[2]);
    const amount = readAmount(log.data);
    const isTransfer = isEvent(log, TRANSFER) && contract && from && to && amount > 0n;
    if (!isTransfer || (from !== wallet && to !== wallet)) return [];
    return [{ logIndex: log.logIndex ?? position, contract, from, to, amount }];
  });
}

/** The first allowance that the wallet gave. */
export function readWalletApproval(
  logs: readonly ReceiptLog[],
  wallet: string,
): { contract: string; spender: string } | undefined {
  for (const log of logs) {
    const contract = toEvmAddress(log.address);
    const spender = readTopicAddress(log.topics[2]);
    const isOwn = isEvent(log, APPROVAL) && readTopicAddress(log.topics[1]) === wallet;
    if (isOwn && contract && spender) return { contract, spender };
  }
  return undefined;
}

/** Routers unwrap on the wallet's behalf, so it doesn't matter who did. */
export function sumWithdrawals(logs: readonly ReceiptLog[]): bigint {
  return logs
    .filter((log) => isEvent(log, WITHDRAWAL) && readTopicAddress(log.topics[1]))
    .reduce((sum, log) => sum + readAmount(log.data), 0n);
}

function isEvent({ topics }: ReceiptLog, selector: string): boolean {
  return topics[0]?.toLowerCase() === selector;
}

function readTopicAddress(topic: string | undefined): string {
  // An address fills the last 20 of a topic's 32 bytes.
  return isTransactionHash(topic) ? `0x${topic.slice(-40).toLowerCase()}` : '';
}

/** Events of this name without an amount come from other kinds of contract. */
function readAmount(data: string): bigint {
  return /^0x[0-9a-f]{1,64}$/i.test(data) ? BigInt(data) : 0n;
}
