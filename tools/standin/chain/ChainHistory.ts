/*
 * Collects a chain's transactions and token transfers through a JSON-RPC function and keeps them
 * in two growing lists. Each query first catches up with the blocks mined since the last one, then
 * filters its list by address. Blocks are read one at a time and in order, which is what keeps the
 * lists sorted.
 */
import type { Hex } from 'viem';

/** Addresses in lower case, as the node gives them. */
export type ChainTransaction = {
  hash: Hex;
  block: number;
  index: number;
  /** In seconds. */
  time: number;
  from: Hex;
  to: Hex | null;
  createdContract: Hex | null;
  value: bigint;
  succeeded: boolean;
};

/**
 * `from`, `to` and `value` come from the token's log, so `from` can differ from the sender of the
 * transaction with the same hash.
 */
export type ChainTransfer = Pick<ChainTransaction, 'hash' | 'block' | 'time' | 'from' | 'value'> & {
  to: Hex;
  contract: Hex;
  logIndex: number;
};

type Request = (method: string, params: unknown[]) => Promise<unknown>;
type RawTransaction = { hash: Hex; from: Hex; to: Hex | null; value: Hex };
type RawBlock = { timestamp: Hex; transactions: RawTransaction[] };
type RawLog = { address: Hex; topics: Hex[]; data: Hex; logIndex: Hex };
type RawReceipt = { status: Hex; contractAddress: Hex | null; logs: RawLog[] };

const TRANSFER_TOPIC = '0xddf252ad1be2c89b69c2b068fc378daa952ba7f163c4a11628f55a4df523b3ef';

/** What a chain did, read from its blocks; the oldest first. */
export class ChainHistory {
  private readonly transactions: ChainTransaction[] = [];
  private readonly transfers: ChainTransfer[] = [];
  private nextBlock = 1;
  private reading = Promise.resolve();

  constructor(private readonly request: Request) {}

  async transactionsOf(address: string): Promise<ChainTransaction[]> {
    await this.readNewBlocks();
    const owner = address.toLowerCase();
    return this.transactions.filter(({ from, to }) => from === owner || to === owner);
  }

  async transfersOf(address: string, contract: string): Promise<ChainTransfer[]> {
    await this.readNewBlocks();
    const owner = address.toLowerCase();
    const token = contract.toLowerCase();
    return this.transfers.filter(
      (item) => item.contract === token && (item.from === owner || item.to === owner),
    );
  }

  /**
   * Readings queue up behind each other. Two queries at once would otherwise start from the same
   * `nextBlock` and add its transactions twice; this way the second finds the counter already
   * moved on.
   */
  private readNewBlocks(): Promise<void> {
    this.reading = this.reading.then(async () => {
      const latest = Number(await this.request('eth_blockNumber', []));
      for (; this.nextBlock <= latest; this.nextBlock += 1) await this.readBlock(this.nextBlock);
    });
    return this.reading;
  }

  private async readBlock(block: number): Promise<void> {
    const params = [`0x${block.toString(16)}`, true];
    const found = (await this.request('eth_getBlockByNumber', params)) as RawBlock;
    const time = Number(found.timestamp);
    for (const [index, { hash, from, to, value }] of found.transactions.entries()) {
      const receipt = (await this.request('eth_getTransactionReceipt', [hash])) as RawReceipt;
      this.transactions.push({
        hash,
        block,
        index,
        time,
        from,
        to,
        createdContract: receipt.contractAddress,
        value: BigInt(value),
        succeeded: Number(receipt.status) === 1,
      });
      // A reverted transaction leaves no logs, so it is listed above with `succeeded` false but
      // adds no transfer.
      this.transfers.push(
        ...receipt.logs.filter(isTransfer).map((log) => ({
          hash,
          block,
          time,
          logIndex: Number(log.logIndex),
          contract: log.address,
          from: addressIn(log.topics[1]),
          to: addressIn(log.topics[2]),
          value: BigInt(log.data),
        })),
      );
    }
  }
}

/**
 * An ERC-20 transfer has three topics: the signature, the sender and the receiver, with the amount
 * in the data. ERC-721 shares the signature but has the token id as a fourth topic, so the length
 * tells them apart.
 */
function isTransfer({ topics }: RawLog): boolean {
  return topics[0] === TRANSFER_TOPIC && topics.length === 3;
}

/**
 * A topic is 32 bytes with the address at its right end, so the last 40 hex digits are its 20
 * bytes.
 */
function addressIn(topic: Hex = '0x'): Hex {
  return `0x${topic.slice(-40)}`;
}
