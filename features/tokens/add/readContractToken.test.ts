/*
 * Tests how a contract's address becomes token fields on EVM and Solana networks, with the chain
 * clients and the swap look-up replaced by mocks. `read` fills in the query, so the tests vary
 * just the address, the network and `fromSwap`. Null stands for no token, whether the address
 * doesn't fit the network or its metadata can't be read.
 */
import { Network } from '@/config/network';
import { getSwapTokenByContract } from '@/features/swap/getSwapTokenByContract';
import { loadSolanaChain } from '@/wallet/solana/loadSolanaChain';
import { readContractToken } from './readContractToken';

/**
 * The `mock` prefix is required: Jest lifts `jest.mock` above the imports and lets its factory
 * refer to outer variables with such names only.
 */
const mockMetadata = jest.fn();
jest.mock('@/wallet/solana/loadSolanaChain', () => ({
  loadSolanaChain: jest.fn(async () => ({
    createSolanaClient: () => ({}),
    getSPLInfo: async ({ address }: { address: string }) => ({ address, decimals: 6 }),
    getSPLMetadata: mockMetadata,
  })),
}));
jest.mock('@/wallet/evm/client', () => ({ createEvmClient: async () => ({}) }));
jest.mock('@/wallet/evm/tokenInfo', () => ({
  // Repeats the address asked for and gives 18 decimals, the number that the swap token is
  // compared with below.
  getErc20Info: async ({ address }: { address: string }) => ({
    address,
    name: 'Coin',
    symbol: 'C',
    decimals: 18,
  }),
}));
jest.mock('@/features/swap/getSwapTokenByContract');

const MINT = 'EPjFWdd5AufqSSqeM2qN1xzybapC8G4wEGGkZwyTDt1v';
const CONTRACT = '0x55d398326f99059fF775485246999027B3197955';

const read = (address: string, network: Network, fromSwap = false) =>
  readContractToken({
    address,
    network,
    fromSwap,
    accountAddress: 'a',
    typed: { name: 'My mint', symbol: 'MINT' },
    signal: new AbortController().signal,
  });

test('an address of another chain is no token of this one', async () => {
  expect(await read(MINT, Network.BSC)).toBeNull();
  expect(await read(CONTRACT, Network.SOLANA)).toBeNull();
  expect(await read(CONTRACT, Network.PI)).toBeNull();
  // The mint on BSC is turned down before the Solana code is even loaded.
  expect(loadSolanaChain).not.toHaveBeenCalled();
});

test('a mint without metadata keeps the typed texts; one whose metadata fails is none', async () => {
  // No metadata is a valid answer: the typed name and symbol fill in and `uri` is empty. A
  // rejected request, further down, yields null instead.
  mockMetadata.mockResolvedValueOnce(undefined);
  expect(await read(MINT, Network.SOLANA)).toMatchObject({
    address: MINT,
    network: Network.SOLANA,
    name: 'My mint',
    symbol: 'MINT',
    ext: { uri: '' },
  });
  mockMetadata.mockRejectedValueOnce(new Error('RPC'));
  expect(await read(MINT, Network.SOLANA)).toBeNull();
});

test("the swap provider's icon counts only for the very token", async () => {
  const logoURI = 'https://icons-1.swap.example/c.png';
  const token = {
    chainId: 56,
    address: CONTRACT,
    symbol: 'C',
    name: 'Coin',
    isNative: false,
    logoURI,
  };
  const swapToken = jest.mocked(getSwapTokenByContract);
  swapToken.mockResolvedValue({ ...token, decimals: 18 });
  // Without `fromSwap` the icon is left out, although the provider would have one.
  expect((await read(CONTRACT, Network.BSC))?.ext).toEqual({});
  expect((await read(CONTRACT, Network.BSC, true))?.ext).toEqual({ bitgetIcon: logoURI });
  // Same address but 6 decimals against the chain's 18: not taken for the same token, so its icon
  // is dropped.
  swapToken.mockResolvedValue({ ...token, decimals: 6 });
  expect((await read(CONTRACT, Network.BSC, true))?.ext).toEqual({});
  // A failing provider costs the icon, not the token.
  swapToken.mockRejectedValue(new Error('SWAP_TOKEN_UNSUPPORTED'));
  expect(await read(CONTRACT, Network.BSC, true)).toMatchObject({ symbol: 'C', ext: {} });
});
