import { toEventSelector } from 'viem';

const TRANSFER = toEventSelector('Transfer(address,address,uint256)');
const APPROVAL = toEventSelector('Approval(address,address,uint256)');
/** How a wrapped coin tells that it was turned back into the coin. */
const WITHDRAWAL = toEventSelector('Withdrawal(address,uint256)');

/** One log of a receipt. */
export interface EventLog {
  address: string;
  topics: readonly string[];
  data: string;
}

/** Addresses are in lower case. */
export interface TokenTransfer {
  contract: string;
  from: string;
  to: string;
  amount: bigint;
}

/** Null for all that is no ERC-20 transfer: other kinds of token use the event's name, too. */
export function readTransferLog({ address, topics, data }: EventLog): TokenTransfer | null {
  const [event, sender, recipient] = topics;
  const from = readTopicAddress(sender);
  const to = readTopicAddress(recipient);
  const amount = readAmount(data);
  if (event?.toLowerCase() !== TRANSFER || !from || !to || amount === null) return null;
  return { contract: address.toLowerCase(), from, to, amount };
}

/** Who may spend whose tokens; null for any other log. */
export function readApprovalLog({ address, topics }: EventLog) {
  const [event, owner, allowed] = topics;
  const holder = readTopicAddress(owner);
  const spender = readTopicAddress(allowed);
  if (event?.toLowerCase() !== APPROVAL || !holder || !spender) return null;
  return { contract: address.toLowerCase(), holder, spender };
}

/** All coin that was unwrapped. Routers do it on the wallet's behalf, so it doesn't matter who did. */
export function sumWithdrawals(logs: readonly EventLog[]): bigint {
  return logs
    .filter(({ topics: [event, holder] }) => event?.toLowerCase() === WITHDRAWAL && holder)
    .reduce((sum, { data }) => sum + (readAmount(data) ?? 0n), 0n);
}

/** An address fills the last 20 of a topic's 32 bytes. */
function readTopicAddress(topic = ''): string | null {
  return /^0x[0-9a-f]{64}$/i.test(topic) ? `0x${topic.slice(-40).toLowerCase()}` : null;
}

function readAmount(data: string): bigint | null {
  return /^0x[0-9a-f]{1,64}$/i.test(data) ? BigInt(data) : null;
}
