/*
 * Prepares a local chain on which swaps can run, and makes the instructions that such swaps start
 * from. The bench clears stored state, starts the chain, sends the app's HTTP traffic to it,
 * places the contracts and then creates a wallet from the chain's sender key. Instructions are
 * built apart from the bench, but name the same sender, router and token, so that they fit a bench
 * that is running.
 */
import { join } from 'node:path';
import { encodeFunctionData, type Hex, parseAbi } from 'viem';
import { Network, WalletType } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { setHttpHandler } from '@/platform/http/http.node';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { compileContracts } from '@/wallet/evm/testing/compileContracts';
import { SENDER, startTestChain, type TestChain } from '@/wallet/evm/testing/testChain';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import type { SwapScope } from '../execution/swapScope';
import { type BitgetSwapInstruction, SWAP_NATIVE_ADDRESS } from '../service/swapRecords';
import { ROUTER } from './routerSettings';

export const TOKEN = '0x0000000000000000000000000000000000070ced';
export const PIN = '1';

/**
 * The swap signature must stay equal to the one in the router settings, or the call data built
 * here no longer matches what the app is set up to expect.
 */
const ABI = parseAbi([
  'function swap(address source, address destination, uint256 amount, uint256 minimum, address recipient) payable',
  'function mint(address owner, uint256 amount)',
]);

const COIN_TOKEN = { address: SWAP_NATIVE_ADDRESS, symbol: 'BNB', decimals: 18, isNative: true };
const DOLLAR_TOKEN = { address: TOKEN, symbol: 'TUSD', decimals: 6, isNative: false };

export interface SwapBench {
  chain: TestChain;
  scope: SwapScope;
  /** How many swaps the router has carried out. */
  countSwaps: () => Promise<number>;
}

/** BSC with the router, a token, and a wallet that is rich in both. */
export async function startSwapBench(): Promise<SwapBench> {
  // Old rows must go before the wallet is created, as the account is later taken as the first row
  // of the table.
  await resetDatabase();
  // The chain is new, too: nothing waits there.
  resetKeyValue();
  const chain = await startTestChain(Network.BSC);
  // The URL is ignored: whatever address the app calls, the body goes to the chain as a request.
  setHttpHandler((_url, init) => chain.handle(String(init.body)));
  const codeOf = compileContracts(join(__dirname, 'contracts.sol'));
  // Setting code puts a contract at a fixed address without running a constructor, so nothing may
  // depend on one.
  await chain.request('hardhat_setCode', ROUTER, codeOf('Router'));
  // The hex number is 10^20, which is 100 coins at 18 decimals.
  await chain.request('hardhat_setBalance', ROUTER, '0x56bc75e2d63100000');
  await chain.request('hardhat_setCode', TOKEN, codeOf('Token'));
  // At 6 decimals, 10^12 raw units are 1,000,000 tokens.
  const args = [SENDER.address as Hex, 10n ** 12n] as const;
  const data = encodeFunctionData({ abi: ABI, functionName: 'mint', args });
  await chain.request('eth_sendTransaction', { from: SENDER.address, to: TOKEN, data });

  const { id: walletId } = await createWalletV2({
    name: 'K',
    walletType: WalletType.PRIVATE_KEY,
    privateKey: SENDER.privateKey,
    privateKeyNetwork: Network.BSC,
    security: { type: 'pin', pin: PIN },
  });
  const [account] = await db.select().from(walletAccounts);
  return {
    chain,
    scope: {
      baseUrl: 'https://core.example',
      userId: 'u',
      walletId,
      accountId: account?.id ?? '',
      address: SENDER.address,
      network: Network.BSC,
      requireCurrent: () => {},
    },
    // The count is read from storage slot 0 as a hex word, so the router must keep its counter
    // there; a word ending in 02 becomes 2.
    countSwaps: async () =>
      Number(await chain.request('eth_getStorageAt', ROUTER, '0x0', 'latest')),
  };
}

/**
 * Counts on across benches in the same module, so ids don't repeat when a test starts anew.
 */
let quotes = 0;

/** What the service would answer; each call is a quote of its own. */
export function createInstruction(
  paid: 'coin' | 'token',
  { amount = 1_000_000n, lifeMs = 60_000 } = {},
): BitgetSwapInstruction {
  quotes += 1;
  const id = `quote-${quotes}`;
  const [src, dst] = paid === 'coin' ? [COIN_TOKEN, DOLLAR_TOKEN] : [DOLLAR_TOKEN, COIN_TOKEN];
  // 99% matches the 100 basis points below: 1,000,000 gives 990,000. Division of bigints rounds
  // down, so 50 gives 49.
  const minimum = (amount * 99n) / 100n;
  // A lifeMs of zero or less makes a quote that has already run out.
  const expiresAt = new Date(clock.now() + lifeMs).toISOString();
  const common = { chainId: 56, platformFeeBps: 50, expiresAt };
  const wallet = SENDER.address as Hex;
  // Raw units are exchanged one for one, whatever the decimals. A coin payment travels as the
  // transaction's value; a token payment has value 0 and names its amount only in the call data.
  return {
    quote: {
      ...common,
      id,
      provider: 'bitget-wallet-x',
      walletAddress: wallet,
      srcToken: { ...src, chainId: 56, name: src.symbol },
      dstToken: { ...dst, chainId: 56, name: dst.symbol },
      amount: amount.toString(),
      dstAmount: amount.toString(),
      minDstAmount: minimum.toString(),
      slippageBps: 100,
      quotedAt: new Date(clock.now()).toISOString(),
      gasEstimate: '200000',
      priceImpactBps: null,
      warnings: [],
    },
    preview: {
      ...common,
      quoteId: id,
      router: ROUTER,
      outAmount: amount.toString(),
      minAmount: minimum.toString(),
      providerFee: { feeSymbol: 'BNB', feeRate: '0.005', feeDueAmount: '0.1' },
    },
    transaction: {
      chainId: 56,
      from: wallet,
      to: ROUTER,
      value: paid === 'coin' ? amount.toString() : '0',
      data: encodeFunctionData({
        abi: ABI,
        functionName: 'swap',
        args: [src.address as Hex, dst.address as Hex, amount, minimum, wallet],
      }),
    },
  };
}
