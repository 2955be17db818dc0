import { createHardhatNetworkProvider } from 'hardhat/internal/hardhat-network/provider/provider';
import { encodeFunctionData, erc20Abi, type Hex, numberToHex, parseEther, parseUnits } from 'viem';
import { ChainHistory } from './ChainHistory';
import contracts from './contracts.json';
import { SWAP_ROUTER_ADDRESS } from './swapRouter';
import {
  storedNumber,
  tokenAllowanceSlot,
  tokenBalanceSlot,
  tokenDescription,
} from './tokenStorage';
import { CHAIN_TOKENS, listChainTokens } from './tokens';

export type NodeRequest = (method: string, params: unknown[]) => Promise<unknown>;
type Provider = Awaited<ReturnType<typeof createHardhatNetworkProvider>>;

const BATCH_READER_ADDRESS = '0xcA11bde05977b3631167028862bE2a173976CA11';
const DATA_FEE_ORACLE_ADDRESS = '0x420000000000000000000000000000000000000F';
/** Swaps coins for tokens and back. */
export const COIN_ROUTER_ADDRESS = '0x5a0b54d5dc17e0aadc383d2db43b0a0d3e029c4c';
const SPONSOR = '0x5b0f7a0e4c1d2e3f405162738495a6b7c8d9eafb';
const BASE_FEE = 1_000_000_000n;
const WEALTH = 10n ** 30n;

/** A part of each gift is there from the start; the sponsor sends the rest, for all to see. */
const GIFT_OF_COINS = { held: parseEther('2'), sent: parseEther('0.5') };
const GIFT_OF_TOKENS = { held: '1000', sent: '250' };

/** A real EVM node in this process, with the known tokens in place. */
export class EvmNode {
  readonly history = new ChainHistory((method, params) => this.request(method, params));
  private readonly gifts = new Map<string, Promise<void>>();

  /** Transactions up to this block are no longer known. */
  forgottenBlock = -1n;
  private timesForgotten = 0;
  private runningAlone: Promise<unknown> = Promise.resolve();
  private swapShortfall = 0;
  private isMiningHeld = false;
  private switching: Promise<unknown> = Promise.resolve();

  private constructor(
    private readonly provider: Provider,
    private readonly chainId: number,
  ) {}

  static async start(chainId: number): Promise<EvmNode> {
    const provider = await createHardhatNetworkProvider(
      {
        chainId,
        networkId: chainId,
        hardfork: 'prague',
        blockGasLimit: 30_000_000,
        initialBaseFeePerGas: Number(BASE_FEE),
        minGasPrice: 0n,
        throwOnTransactionFailures: false,
        throwOnCallFailures: true,
        automine: true,
        intervalMining: 0,
        mempoolOrder: 'priority',
        chains: new Map(),
        coinbase: '0x0000000000000000000000000000000000000000',
        genesisAccounts: [],
        allowUnlimitedContractSize: true,
        allowBlocksWithSameTimestamp: false,
        enableTransientStorage: true,
        enableRip7212: false,
      },
      { enabled: false },
    );
    const node = new EvmNode(provider, chainId);
    await node.placeContracts();
    return node;
  }

  async request(method: string, params: unknown[]): Promise<unknown> {
    await this.runningAlone;
    try {
      return await this.provider.request({ method, params });
    } catch (error) {
      const isPoor = error instanceof Error && error.message.includes('have enough funds');
      // In the words of real nodes.
      throw isPoor
        ? { code: -32000, message: 'insufficient funds for gas * price + value' }
        : error;
    }
  }

  /** All other requests wait until the task is done. */
  runAlone<Result>(task: (request: NodeRequest) => Promise<Result>): Promise<Result> {
    const result = this.runningAlone.then(() =>
      task((method, params) => this.provider.request({ method, params })),
    );
    this.runningAlone = result.catch(() => undefined);
    return result;
  }

  /** With each new number it loses all transactions of the blocks so far. */
  async forgetMined(times: number): Promise<void> {
    if (times === this.timesForgotten) return;
    this.timesForgotten = times;
    this.forgottenBlock = await this.readNumber('eth_blockNumber', []);
  }

  /** Each transaction gets its block at once, or all that wait get one when the mining goes on. */
  async holdMining(isHeld: boolean): Promise<void> {
    if (isHeld !== this.isMiningHeld) {
      this.isMiningHeld = isHeld;
      this.switching = this.switching
        .then(() => this.request('evm_setAutomine', [!isHeld]))
        .then(() => (isHeld ? undefined : this.request('evm_mine', [])));
    }
    await this.switching;
  }

  /** Gives coins and tokens, once for each address. */
  enrich(address: Hex): Promise<void> {
    const key = address.toLowerCase();
    const gift = this.gifts.get(key) ?? this.give(address);
    this.gifts.set(key, gift);
    return gift;
  }

  private async give(address: Hex): Promise<void> {
    const coins = await this.readNumber('eth_getBalance', [address, 'latest']);
    await this.request('hardhat_setBalance', [address, numberToHex(coins + GIFT_OF_COINS.held)]);
    await this.sendFromSponsor({ to: address, value: numberToHex(GIFT_OF_COINS.sent) });
    for (const { address: token, decimals } of CHAIN_TOKENS[this.chainId] ?? []) {
      await this.addTokens(token, address, parseUnits(GIFT_OF_TOKENS.held, decimals));
      await this.payTokens(token, address, parseUnits(GIFT_OF_TOKENS.sent, decimals));
    }
  }

  /** Resolves with the transaction's hash, which may wait for its block. */
  payTokens(token: string, receiver: Hex, amount: bigint): Promise<Hex> {
    const args = [receiver, amount] as const;
    const data = encodeFunctionData({ abi: erc20Abi, functionName: 'transfer', args });
    return this.sendFromSponsor({ to: token, data });
  }

  private async sendFromSponsor(transaction: { to: string; value?: Hex; data?: Hex }) {
    // Nearly empty blocks would make the chain cheaper with every gift.
    await this.request('hardhat_setNextBlockBaseFeePerGas', [numberToHex(BASE_FEE)]);
    const hash = await this.request('eth_sendTransaction', [{ from: SPONSOR, ...transaction }]);
    return hash as Hex;
  }

  private async addTokens(token: string, owner: Hex, amount: bigint): Promise<void> {
    const slot = tokenBalanceSlot(owner);
    const held = await this.readNumber('eth_getStorageAt', [token, slot, 'latest']);
    await this.request('hardhat_setStorageAt', [token, slot, storedNumber(held + amount)]);
  }

  /** As if the owner had approved that much before. */
  async setAllowance(token: string, owner: Hex, spender: Hex, amount: bigint): Promise<void> {
    const slot = tokenAllowanceSlot(owner, spender);
    await this.request('hardhat_setStorageAt', [token, slot, storedNumber(amount)]);
  }

  /** What the swap router keeps of every quoted payout, in hundredths of a per cent. */
  async setSwapShortfall(shortfall: number): Promise<void> {
    if (shortfall === this.swapShortfall) return;
    this.swapShortfall = shortfall;
    const entry = ['0x0', storedNumber(BigInt(shortfall))];
    await this.request('hardhat_setStorageAt', [SWAP_ROUTER_ADDRESS, ...entry]);
  }

  private async readNumber(method: string, params: unknown[]): Promise<bigint> {
    return BigInt(String(await this.request(method, params)));
  }

  private async placeContracts(): Promise<void> {
    await this.request('hardhat_setCode', [BATCH_READER_ADDRESS, contracts.BatchReader]);
    await this.request('hardhat_setCode', [DATA_FEE_ORACLE_ADDRESS, contracts.DataFeeOracle]);
    await this.request('hardhat_setCode', [COIN_ROUTER_ADDRESS, contracts.CoinRouter]);
    await this.request('hardhat_setCode', [SWAP_ROUTER_ADDRESS, contracts.SwapRouter]);
    await this.request('hardhat_impersonateAccount', [SPONSOR]);
    const rich = [COIN_ROUTER_ADDRESS, SWAP_ROUTER_ADDRESS, SPONSOR] as const;
    for (const owner of rich) {
      await this.request('hardhat_setBalance', [owner, numberToHex(WEALTH)]);
    }
    for (const token of listChainTokens(this.chainId)) {
      await this.request('hardhat_setCode', [token.address, contracts.TestToken]);
      for (const entry of tokenDescription(token.symbol, token.decimals)) {
        await this.request('hardhat_setStorageAt', [token.address, ...entry]);
      }
      for (const owner of rich) await this.addTokens(token.address, owner, WEALTH);
    }
  }
}
