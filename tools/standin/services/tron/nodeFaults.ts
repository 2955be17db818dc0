import type { StandinReply, StandinRequest } from '../../http';

/** The path begins after the address under which the node is reached. */
export type NodeRequest = Pick<StandinRequest, 'method' | 'path' | 'query' | 'body'>;

export type NodeHandler = (request: NodeRequest) => Promise<StandinReply>;

/** What a chain node can be told to do wrong; all of it is off at first. */
export interface NodeFaults {
  /** Every answer comes this much later. */
  delayMs: number;
  /** So many of the next requests are refused with status 429. */
  rateLimitedRequests: number;
  /** The "Retry-After" header of those refusals. */
  retryAfter: string | undefined;
  /** So many of the next transactions are taken while the answer gets lost. */
  lostReplies: number;
  /** How far the node's latest block lies behind the network's. */
  behindMs: number;
  /** Since then transactions are taken, but no block comes; null while all is well. */
  miningHeldSince: number | null;
}

const CONNECTION_CUT: StandinReply = { status: 0 };

export function createFaults(): NodeFaults {
  return {
    delayMs: 0,
    rateLimitedRequests: 0,
    retryAfter: undefined,
    lostReplies: 0,
    behindMs: 0,
    miningHeldSince: null,
  };
}

export function withFaults(
  faults: NodeFaults,
  takesTransaction: (request: NodeRequest) => boolean,
  answer: (request: NodeRequest) => StandinReply,
): NodeHandler {
  return async (request) => {
    const { delayMs } = faults;
    if (delayMs > 0) await new Promise((resolve) => setTimeout(resolve, delayMs));
    if (faults.rateLimitedRequests > 0) {
      faults.rateLimitedRequests -= 1;
      const { retryAfter } = faults;
      return { status: 429, body: {}, headers: retryAfter ? { 'Retry-After': retryAfter } : {} };
    }
    const reply = answer(request);
    if (faults.lostReplies === 0 || !takesTransaction(request)) return reply;
    faults.lostReplies -= 1;
    return CONNECTION_CUT;
  };
}
