import { isHash } from 'viem';
import { isSameText } from '@/wallet/cache/bscCoreMarket';
import type { SwapReceiptLog } from '../execution/swapOutcome';

/** Transfer(address,address,uint256) */
const TRANSFER_TOPIC = '0xddf252ad1be2c89b69c2b068fc378daa952ba7f163c4a11628f55a4df523b3ef';
/** Withdrawal(address,uint256): wrapped coin that was turned into coin. */
const WITHDRAWAL_TOPIC = '0x7fcf532c15f0a6db0bd6d0e038bea71d30d808c7d98cb3bf7268a95bf5081b65';

/** What the owner's balance of a token rose ("in") or fell ("out") by; null when it did not. */
export function sumNetErc20Transfer(
  logs: readonly SwapReceiptLog[],
  token: string,
  owner: string,
  direction: 'in' | 'out',
): bigint | null {
  let received = 0n;
  for (const { address, topics, data } of logs) {
    const [event, sender, recipient] = topics;
    const amount = parseHexUint256(data);
    const from = parseTopicAddress(sender);
    const to = parseTopicAddress(recipient);
    const isTransfer = isSameText(address, token) && isSameText(event, TRANSFER_TOPIC);
    if (!isTransfer || amount === null || from === null || to === null) continue;
    if (isSameText(from, owner)) received -= amount;
    if (isSameText(to, owner)) received += amount;
  }
  const net = direction === 'in' ? received : -received;
  return net > 0n ? net : null;
}

/** All wrapped coin that the swap unwrapped; null when there was none. */
export function sumWithdrawals(logs: readonly SwapReceiptLog[]): bigint | null {
  let sum = 0n;
  for (const { topics, data } of logs) {
    const [event, holder] = topics;
    const amount = parseHexUint256(data);
    if (!isSameText(event, WITHDRAWAL_TOPIC) || parseTopicAddress(holder) === null) continue;
    sum += amount ?? 0n;
  }
  return sum > 0n ? sum : null;
}

/** An address fills a topic's last 20 bytes. */
function parseTopicAddress(topic: string | undefined): string | null {
  return topic !== undefined && isHash(topic) ? `0x${topic.slice(-40)}` : null;
}

function parseHexUint256(data: string): bigint | null {
  return /^0x[0-9a-f]{1,64}$/i.test(data) ? BigInt(data) : null;
}
