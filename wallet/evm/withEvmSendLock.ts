import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';

interface Sender {
  chainId?: number;
  /** In any letter case. */
  address: string;
}

/** The right to sign and send from one address on one chain, for as long as its task runs. */
export interface EvmSendTurn extends Readonly<Required<Sender>> {}

/** The senders that are at work, each by chain and address. */
const turns = new Map<string, EvmSendTurn>();

/**
 * Keeps two sends from taking the same nonce: while the task runs, nothing else may send from the
 * address on that chain. A second sender is refused at once, so turns of one address must not nest.
 */
export async function withEvmSendLock<Result>(
  scope: { address: string; network: Network },
  task: (turn: EvmSendTurn) => Promise<Result>,
): Promise<Result> {
  const turn = Object.freeze({
    chainId: NetworkConfigs[scope.network].chainId,
    address: scope.address.toLowerCase(),
  });
  const key = keyOf(turn);
  if (turns.has(key)) throw new Error('RECOVERY_SEND_BUSY');
  turns.set(key, turn);
  try {
    return await task(turn);
  } finally {
    turns.delete(key);
  }
}

/** Refuses a turn that is over, that is another sender's, or that nobody was given. */
export function requireEvmSendTurn(turn: EvmSendTurn, sender: Sender): void {
  if (!turn || turns.get(keyOf(sender)) !== turn) throw new Error('EVM_SEND_TURN_INVALID');
}

function keyOf({ chainId, address }: Sender): string {
  return `${chainId}:${address.toLowerCase()}`;
}
