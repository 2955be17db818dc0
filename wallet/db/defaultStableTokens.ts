/*
 * Builds the fixed list of stablecoins, one entry for each token on each network. The helper
 * stableToken derives the common values from network and symbol, and an entry spells out only what
 * differs. The result is plain data: nothing here reads or writes the database. Because stored
 * rows refer to the ids, an edit to an entry must leave its id as it was, whether written out or
 * derived.
 */
import { Network } from '@/config/network';

/**
 * One token on one network. The same coin on another network is an entry of its own, with its own
 * contract, and may differ in name and decimals: USDT has 6 on Ethereum and 18 on BSC.
 */
export interface StableToken {
  /** Stored rows refer to it, so it never changes. */
  id: string;
  /**
   * Part of the derived id, so a changed network value would change the ids of all entries that
   * don't write theirs out.
   */
  network: Network;
  /** As the issuer writes it; compare without regard to case. */
  address: string;
  name: string;
  /**
   * Also part of the derived id. To correct the symbol of an existing entry, write its old id into
   * the details.
   */
  symbol: string;
  /**
   * How many digits of the base units stand behind the point. With 6, an amount of 1500000 base
   * units is 1.5 tokens; read with 18 it would be almost nothing. It has to match the contract.
   */
  decimals: number;
  /** Names the token's own picture. */
  iconSymbol: string;
  /**
   * Lower numbers come first. On Optimism USDT0 has 200, the bridged USDT 205 and USDC 210.
   * Numbers may be equal, as for the two Solana tokens with 210, and then sort alone doesn't
   * settle their order.
   */
  sort: number;
  /**
   * Set on the entries of test networks and left out elsewhere, so undefined means a main network.
   */
  testnet?: boolean;
}

/**
 * Names for symbols whose usual name is longer than the symbol. A symbol that isn't here, such as
 * USDT0, serves as its own name unless the entry gives one.
 */
const NAMES: Readonly<Record<string, string>> = { USDG: 'Global Dollar', USDC: 'USD Coin' };

/**
 * The details are spread last and so win over every derived value. For USDT on BSC they replace
 * the id, the name and the 6 decimals with 18, while the icon stays USDT and the sort 200. A key
 * given as undefined would win as well and wipe out the derived value.
 */
function stableToken(
  network: Network,
  symbol: string,
  address: string,
  details: Partial<StableToken> = {},
): StableToken {
  // The derived id is unique only while a network has one entry for a symbol; a second one would
  // need an id of its own.
  return {
    id: `default-stable:${network}:${symbol}`,
    network,
    address,
    name: NAMES[symbol] ?? symbol,
    symbol,
    decimals: 6,
    iconSymbol: symbol,
    sort: symbol === 'USDC' ? 210 : 200,
    ...details,
  };
}

/** The stablecoins that every wallet starts with. */
export const DEFAULT_STABLE_TOKENS: readonly StableToken[] = [
  stableToken(Network.ETHEREUM, 'USDT', '0xdAC17F958D2ee523a2206206994597C13D831ec7', {
    id: '019a010a-2b16-708e-846e-12f5965857ed',
    name: 'Tether USD',
  }),
  stableToken(Network.ETHEREUM, 'USDC', '0xA0b86991c6218b36c1d19D4a2e9Eb0cE3606eB48', {
    id: '019a010a-2b16-708e-846e-16d76c508590',
  }),
  stableToken(Network.BASE, 'USDC', '0x833589fCD6eDb6E08f4c7C32D4f71b54bdA02913'),
  stableToken(Network.BASE, 'USDT', '0xfde4C96c8593536E31F229EA8f37b2ADa2699bb2', {
    name: 'Bridged Tether USD',
  }),
  stableToken(Network.ARBITRUM, 'USDC', '0xaf88d065e77c8cC2239327C5EDb3A432268e5831'),
  stableToken(Network.ARBITRUM, 'USDT0', '0xFd086bC7CD5C481DCC9C85ebE478A1C0b69FCbb9'),
  stableToken(Network.OPTIMISM, 'USDC', '0x0b2C639c533813f4Aa9D7837CAf62653d097Ff85'),
  stableToken(Network.OPTIMISM, 'USDT0', '0x01bFF41798a0BcF287b996046Ca68b395DbC1071'),
  stableToken(Network.OPTIMISM, 'USDT', '0x94b008aA00579c1307B0EF2c499aD98a8ce58e58', {
    name: 'Bridged Tether USD',
    sort: 205,
  }),
  stableToken(Network.BSC, 'USDT', '0x55d398326f99059fF775485246999027B3197955', {
    id: '019a010a-2b17-76bb-b228-c9cb2b7fd640',
    name: 'Tether USD',
    decimals: 18,
  }),
  stableToken(Network.BSC, 'USDC', '0x8AC76a51cc950d9822D68b83fE1Ad97B32Cd580d', {
    id: '019a010a-2b17-76bb-b228-cc51c7f8096b',
    name: 'Binance-Peg USD Coin',
    decimals: 18,
  }),
  stableToken(Network.BNB_CHAIN, 'USDT', '0x55d398326f99059fF775485246999027B3197955', {
    name: 'Binance-Peg BSC-USD',
    decimals: 18,
  }),
  stableToken(Network.BNB_CHAIN, 'USDC', '0x8AC76a51cc950d9822D68b83fE1Ad97B32Cd580d', {
    name: 'Binance-Peg USD Coin',
    decimals: 18,
  }),
  stableToken(Network.POLYGON, 'USDC', '0x3c499c542cEF5E3811e1192ce70d8cC03d5c3359', {
    id: '019a010a-2b26-77f9-87fc-9b240058e92d',
  }),
  stableToken(Network.POLYGON, 'USDT0', '0xc2132D05D31c914a87C6611C10748AEb04B58e8F'),
  stableToken(Network.ROBINHOOD, 'USDG', '0x5fc5360D0400a0Fd4f2af552ADD042D716F1d168'),
  stableToken(Network.ROBINHOOD, 'USDT', '0xE246BC49b0598d7Cd9f0eAD48B885034f1254380', {
    name: 'Bridged Tether USD',
  }),
  stableToken(Network.ROBINHOOD, 'USDC', '0x80e0e24718dbFcad49ECAA6F1e6C89A190586cA8', {
    name: 'Bridged USD Coin',
  }),
  stableToken(Network.AVALANCHE, 'USDC', '0xB97EF9Ef8734C71904D8002F8b6Bc66Dd9c48a6E'),
  stableToken(Network.LINEA, 'USDC', '0x176211869cA2b568f2A7D4EE941E073a821EE1ff'),
  stableToken(Network.SEI, 'USDC', '0xe15fC38F6D8c56aF07bbCBe3BAf5708A2Bf42392'),
  stableToken(Network.HYPER_EVM, 'USDC', '0xb88339CB7199b77E23DB6E890353E22632Ba630f'),
  stableToken(Network.HYPER_EVM, 'USDT0', '0xB8CE59FC3717ada4C02eaDF9682A9e934F625ebb'),
  stableToken(Network.MONAD, 'USDC', '0x754704Bc059F8C67012fEd69BC8A327a5aafb603'),
  stableToken(Network.MONAD, 'USDT0', '0xe7cd86e13AC4309349F30B3435a9d337750fC82D'),
  stableToken(Network.PLASMA, 'USDT0', '0xB8CE59FC3717ada4C02eaDF9682A9e934F625ebb'),
  stableToken(Network.MANTLE, 'USDT0', '0x779Ded0c9e1022225f8E0630b35a9b54bE713736'),
  stableToken(Network.SOLANA, 'USDC', 'EPjFWdd5AufqSSqeM2qN1xzybapC8G4wEGGkZwyTDt1v', {
    id: '019a010a-2b25-73ef-acfd-bc22f6ae427b',
    name: 'USDC',
  }),
  stableToken(Network.SOLANA, 'USDT', 'Es9vMFrzaCERmJfrF4H2FYD4KCoNkY11McCe8BenwNYB', {
    id: '019a010a-2b25-73ef-acfd-c1e07e2ee92a',
    sort: 210,
  }),
  stableToken(Network.TRON, 'USDT', 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t', { name: 'Tether USD' }),
  stableToken(Network.TRON_NILE, 'USDT', 'TXYZopYRdj2D9XRtbG411XZZ3kM5VkAeBf', {
    name: 'Tether USD',
    testnet: true,
  }),
  stableToken(Network.ETHEREUM_SEPOLIA, 'USDC', '0x1c7D4B196Cb0C7B01d743Fbc6116a902379C7238', {
    testnet: true,
  }),
  stableToken(Network.BASE_SEPOLIA, 'USDC', '0x036CbD53842c5426634e7929541eC2318f3dCF7e', {
    testnet: true,
  }),
  stableToken(Network.ARBITRUM_SEPOLIA, 'USDC', '0x75faf114eafb1BDbe2F0316DF893fd58CE46AA4d', {
    testnet: true,
  }),
  stableToken(Network.OPTIMISM_SEPOLIA, 'USDC', '0x5fd84259d66Cd46123540766Be93DFE6D43130D7', {
    testnet: true,
  }),
  stableToken(Network.POLYGON_AMOY_TESTNET, 'USDC', '0x41E94Eb019C0762f9Bfcf9Fb1E58725BfB0e7582', {
    testnet: true,
  }),
  stableToken(Network.SOLANA_DEVNET, 'USDC', '4zMMC9srt5Ri5X14GAgXhaHii3GnPAEERYPJgZJDncDU', {
    testnet: true,
  }),
  stableToken(Network.ROBINHOOD_TESTNET, 'USDG', '0x7E955252E15c84f5768B83c41a71F9eba181802F', {
    testnet: true,
  }),
  stableToken(Network.AVALANCHE_FUJI, 'USDC', '0x5425890298aed601595a70AB815c96711a31Bc65', {
    testnet: true,
  }),
  stableToken(Network.LINEA_SEPOLIA, 'USDC', '0xFEce4462D57bD51A6A552365A011b95f0E16d9B7', {
    testnet: true,
  }),
  stableToken(Network.SEI_TESTNET, 'USDC', '0x4fCF1784B31630811181f670Aea7A7bEF803eaED', {
    testnet: true,
  }),
  stableToken(Network.HYPER_EVM_TESTNET, 'USDC', '0x2B3370eE501B4a559b57D449569354196457D8Ab', {
    testnet: true,
  }),
  stableToken(Network.MONAD_TESTNET, 'USDC', '0x534b2f3A21130d7a60830c2Df862319e593943A3', {
    testnet: true,
  }),
];
