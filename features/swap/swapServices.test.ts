import '../../tools/standin/startStandinForApp';
import { getAppApiBaseUrl } from '@/config/environment';
import { Network, WalletType } from '@/config/network';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import { SWAP_ROUTER_ADDRESS } from '../../tools/standin/chain/swapRouter';
import type { Standin } from '../../tools/standin/startStandin';
import { startStandinForApp } from '../../tools/standin/startStandinForApp';
import { executeBitgetSwap } from './execution/executeBitgetSwap';
import { resumeSwapTransaction } from './execution/resumeSwapTransaction';
import { reviewBitgetSwap } from './execution/reviewBitgetSwap';
import type { SwapOutcome } from './execution/swapOutcome';
import type { SwapScope } from './execution/swapScope';
import { getSwapTokenByContract } from './getSwapTokenByContract';
import {
  getMemeCandles,
  getMemeCapabilities,
  getMemeEstimate,
  getMemeRank,
  getMemeToken,
  getMemeTrades,
} from './meme/memeService';
import { extractActualSwapAmounts } from './rules/extractActualSwapAmounts';
import { getBitgetSwapInstruction } from './service/getBitgetSwapInstruction';
import { getSwapCapabilities } from './service/getSwapCapabilities';
import { getSwapQuote } from './service/getSwapQuote';
import { getSwapTokens } from './service/getSwapTokens';
import { getSwapTransactionPreview } from './service/getSwapTransactionPreview';
import type { SwapToken } from './service/swapRecords';
import { ensureSwapWalletOwnership, isSwapWalletVerified } from './service/swapWalletOwnership';

const PIN = { kind: 'pin', credential: '1' } as const;
const PRIVATE_KEY = '0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80';

let standin: Standin;
let scope: SwapScope;
let catalog: SwapToken[];

async function openWallet(): Promise<SwapScope> {
  await resetDatabase();
  await createWalletV2({
    name: 'K',
    walletType: WalletType.PRIVATE_KEY,
    privateKey: PRIVATE_KEY,
    security: { type: 'pin', pin: PIN.credential },
  });
  const [account] = await db.select().from(walletAccounts);
  return {
    baseUrl: getAppApiBaseUrl(),
    userId: 'u',
    walletId: account?.wallet_id ?? '',
    accountId: account?.id ?? '',
    address: account?.address ?? '',
    network: Network.BSC,
    requireCurrent: () => undefined,
  };
}

beforeAll(async () => {
  standin = await startStandinForApp();
  scope = await openWallet();
  catalog = await getSwapTokens(56);
});
afterAll(() => standin.close());

const find = (symbol: string) => catalog.find((token) => token.symbol === symbol) as SwapToken;

function quote(from: string, to: string, amount: bigint) {
  return getSwapQuote({
    chainId: 56,
    walletAddress: scope.address,
    src: find(from).address,
    dst: find(to).address,
    amount: amount.toString(),
    slippageBps: 100,
  });
}

/** From the quote to what the chain says about it. */
async function swap(from: string, to: string, amount: bigint) {
  const quoted = await quote(from, to, amount);
  const review = await reviewBitgetSwap(scope, await getBitgetSwapInstruction(quoted));
  const sent: SwapOutcome[] = [];
  await withEvmSendLock(scope, async (turn) =>
    executeBitgetSwap({
      scope,
      turn,
      review,
      renewInstruction: async () => getBitgetSwapInstruction(await quote(from, to, amount)),
      authenticate: (run) => run(PIN),
      onPhase: () => undefined,
      onRecord: (record) => sent.push(record),
    }),
  );
  return { quoted, sent, outcome: await resumeSwapTransaction(scope) };
}

test('only a proved wallet gets a transaction', async () => {
  expect(await getSwapCapabilities()).toMatchObject({ enabled: true, executionChainIds: [56] });
  const quoted = await quote('BNB', 'USDT', 10n ** 17n);
  expect((await getSwapTransactionPreview(quoted)).minAmount).toBe(quoted.minDstAmount);
  await expect(getBitgetSwapInstruction(quoted)).rejects.toThrow('SWAP_WALLET_NOT_VERIFIED');
  expect(await isSwapWalletVerified(scope)).toBe(false);
  await ensureSwapWalletOwnership({ scope, authenticate: (run) => run(PIN) });
  expect(await isSwapWalletVerified(scope)).toBe(true);
});

test('the coin becomes a token, and the receipt tells how much', async () => {
  standin.conditions.swap.shortfall = 40;
  const { quoted, sent, outcome } = await swap('BNB', 'USDT', 10n ** 17n);
  standin.conditions.swap.shortfall = 0;
  expect(sent.map(({ action }) => action)).toEqual(['swap']);
  expect(outcome?.status).toBe('confirmed');
  const receipt = outcome?.receipt;
  const actual = extractActualSwapAmounts({
    ownerAddress: scope.address,
    srcToken: quoted.srcToken,
    dstToken: quoted.dstToken,
    quotedSrcUnits: 1n,
    quotedDstUnits: 1n,
    txValue: BigInt(receipt?.txValue ?? 0),
    receipt: {
      gasUsed: BigInt(receipt?.gasUsed ?? 0),
      effectiveGasPrice: BigInt(receipt?.effectiveGasPrice ?? 0),
      logs: receipt?.logs ?? [],
    },
    nativeBalanceBefore: BigInt(receipt?.nativeBalanceBefore ?? 0),
    nativeBalanceAfter: BigInt(receipt?.nativeBalanceAfter ?? 0),
  });
  expect(actual).toMatchObject({
    srcAmountUnits: 10n ** 17n,
    dstAmountUnits: (BigInt(quoted.dstAmount) * 9960n) / 10_000n,
    srcFromLogs: true,
    dstFromLogs: true,
  });
});

test('a token is approved first; half an approval stops the swap', async () => {
  const { sent, outcome } = await swap('USDT', 'BNB', 10n ** 18n);
  expect(sent.map(({ action }) => action)).toEqual(['approve', 'swap']);
  expect(outcome?.status).toBe('confirmed');

  const node = await standin.chains.openFor(56, []);
  const [owner, router] = [scope.address as `0x${string}`, SWAP_ROUTER_ADDRESS] as const;
  await node.setAllowance(find('USDC').address, owner, router, 5n * 10n ** 17n);
  await expect(swap('USDC', 'BNB', 10n ** 18n)).rejects.toMatchObject({
    message: 'SWAP_ALLOWANCE_CHANGED',
    allowance: 5n * 10n ** 17n,
  });
  expect((await swap('USDC', 'BNB', 5n * 10n ** 17n)).sent).toHaveLength(1);
});

test('a swap that would pay too little by the time of its block changes nothing', async () => {
  standin.conditions.holdMining();
  const { outcome, sent } = await swap('BNB', 'USDT', 10n ** 16n);
  expect(outcome?.status).toBe('pending');
  standin.conditions.swap.shortfall = 200;
  standin.conditions.releaseMining();
  expect(await resumeSwapTransaction(scope)).toMatchObject({
    status: 'failed',
    txHash: sent[0]?.txHash,
    requiresRequote: true,
  });
  standin.conditions.swap.shortfall = 0;
});

test('calldata that pays someone else is never signed', async () => {
  standin.conditions.swap.stranger = `0x${'66'.repeat(20)}`;
  await expect(swap('BNB', 'USDT', 10n ** 16n)).rejects.toThrow('SWAP_CALLDATA_INVALID');
  standin.conditions.swap.stranger = '';
});

test('some tokens are found by their contract only, some have no route', async () => {
  const noodle = '0x5d9f317cbe40628ad5f719cb3e40628daf1ce355';
  expect(catalog.some(({ address }) => address === noodle)).toBe(false);
  expect(await getSwapTokenByContract(56, noodle)).toMatchObject({ symbol: 'NOODLE' });
  await expect(quote('BNB', 'COMET', 1000n)).rejects.toThrow('SWAP_NO_ROUTE');
  const unknown = `0x${'77'.repeat(20)}`;
  await expect(getSwapTokenByContract(56, unknown)).rejects.toThrow('SWAP_TOKEN_UNSUPPORTED');
});

test.each(['bnb', 'sol'] as const)(
  'the market of %s tokens can be read as a whole',
  async (chain) => {
    expect(await getMemeCapabilities()).toMatchObject({ enabled: true, extendedCandles: true });
    const [first] = await getMemeRank(chain, 'topGainers');
    expect(first?.change_24h).toBeGreaterThan(0);
    const asset = { chain, contract: first?.contract ?? '' };
    expect(await getMemeToken(asset)).toEqual(first);
    const candles = await getMemeCandles(asset, '5m', {}, true);
    expect(candles).toHaveLength(240);
    expect(candles.at(-1)?.close).toBeCloseTo(first?.price ?? 0, 12);
    expect((await getMemeTrades(asset)).trades).toHaveLength(3);
    expect(Number((await getMemeEstimate(asset, 'buy', '0.5')).output)).toBeGreaterThan(0);
  },
);

test('the market can be closed', async () => {
  standin.conditions.swap.memeMarket = false;
  expect((await getMemeCapabilities()).enabled).toBe(false);
  await expect(getMemeRank('bnb', 'hotpicks')).rejects.toThrow('SWAP_DISABLED');
  standin.conditions.swap.memeMarket = true;
});
