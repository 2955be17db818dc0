import type { Conditions } from '../conditions';
import { EvmNode } from './EvmNode';

/** Each chain starts when it is first asked for. */
export class EvmChains {
  private readonly nodes = new Map<number, Promise<EvmNode>>();

  constructor(private readonly conditions: Conditions) {}

  /** Whoever asks about an address finds test coins there. */
  async openFor(chainId: number, addresses: readonly string[]): Promise<EvmNode> {
    const starting = this.nodes.get(chainId) ?? EvmNode.start(chainId);
    this.nodes.set(chainId, starting);
    const node = await starting;
    await node.forgetMined(this.conditions.timesForgotten);
    await node.setSwapShortfall(this.conditions.swap.shortfall);
    await node.holdMining(this.conditions.miningHeldSince !== null);
    if (this.conditions.gifts) {
      for (const address of addresses) await node.enrich(address as `0x${string}`);
    }
    return node;
  }
}
