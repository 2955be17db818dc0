import { createHardhatNetworkProvider } from 'hardhat/internal/hardhat-network/provider/provider';
import { type Hex, numberToHex, parseEther, parseUnits } from 'viem';
import contracts from './contracts.json';
import { storedNumber, tokenBalanceSlot, tokenDescription } from './tokenStorage';
import { CHAIN_TOKENS } from './tokens';

type Provider = Awaited<ReturnType<typeof createHardhatNetworkProvider>>;

const BATCH_READER_ADDRESS = '0xcA11bde05977b3631167028862bE2a173976CA11';
const DATA_FEE_ORACLE_ADDRESS = '0x420000000000000000000000000000000000000F';
const GIFT_OF_COINS = parseEther('2.5');
const GIFT_OF_TOKENS = '1250';

/** A real EVM node in this process, with the known tokens in place. */
export class EvmNode {
  private readonly rich = new Set<string>();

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
        initialBaseFeePerGas: 1_000_000_000,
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

  request(method: string, params: unknown[]): Promise<unknown> {
    return this.provider.request({ method, params });
  }

  /** Gives coins and tokens, once for each address. */
  async enrich(address: Hex): Promise<void> {
    const key = address.toLowerCase();
    if (this.rich.has(key)) return;
    this.rich.add(key);
    const coins = await this.readNumber('eth_getBalance', [address, 'latest']);
    await this.request('hardhat_setBalance', [address, numberToHex(coins + GIFT_OF_COINS)]);
    for (const token of CHAIN_TOKENS[this.chainId] ?? []) {
      const slot = tokenBalanceSlot(address);
      const held = await this.readNumber('eth_getStorageAt', [token.address, slot, 'latest']);
      const total = held + parseUnits(GIFT_OF_TOKENS, token.decimals);
      await this.request('hardhat_setStorageAt', [token.address, slot, storedNumber(total)]);
    }
  }

  private async readNumber(method: string, params: unknown[]): Promise<bigint> {
    return BigInt(String(await this.request(method, params)));
  }

  private async placeContracts(): Promise<void> {
    await this.request('hardhat_setCode', [BATCH_READER_ADDRESS, contracts.BatchReader]);
    await this.request('hardhat_setCode', [DATA_FEE_ORACLE_ADDRESS, contracts.DataFeeOracle]);
    for (const token of CHAIN_TOKENS[this.chainId] ?? []) {
      await this.request('hardhat_setCode', [token.address, contracts.TestToken]);
      for (const entry of tokenDescription(token.symbol, token.decimals)) {
        await this.request('hardhat_setStorageAt', [token.address, ...entry]);
      }
    }
  }
}
