/*
 * Names the contracts that the price proof is held against and decides whether a network and an
 * address mean one of the two core tokens. Valuation and the quote checks ask these functions
 * first, so a match here is what subjects a token to the stricter price rules.
 */
import { MARUDO_TOKEN_ADDRESS } from '@/config/deployment';
import { Network } from '@/config/network';
import { isSameHex } from '@/wallet/evm/isSameHex';

/**
 * Evidence and quotes carry this number, while token rows carry `Network.BSC`.
 */
export const BSC_CHAIN_ID = 56;

/** The BSC contracts that price the market's own two tokens. All addresses are in lower case. */
export const BSC_CORE_MARKET = {
  marudo: MARUDO_TOKEN_ADDRESS,
  qorlx: '0xbe9d156892e55e7154bcd3cb0fea677f9d3103e1',
  wbnb: '0xbb4cdb9cbd36b01bd1cbaebf2de08d9173bc095c',
  usdt: '0x55d398326f99059ff775485246999027b3197955',
  factory: '0xca143ce32fe78f1f7019d7d551a6402fc5350c73',
  marudoQorlxPair: '0x5887e9d301e4b8db5a715dfd20a1690625fa5c93',
  qorlxWbnbPair: '0x7b07ef0c9fc2198de1d20b2828845862179ccf6f',
  bnbUsdFeed: '0x0567f2323251f0aab15c8dfb1967e4e8a7d42aee',
  usdtUsdFeed: '0xb97ad0e74fa7d920791e90258a6e2085088b4320',
  v3Pool: '0xe600512d7aee591f60bde367889347f09debdd29',
  v3Factory: '0x0bfbcf9fa4f9c56b0f40a671ad40e0805a091865',
  v3Fee: 10000,
} as const;

type Address = string | null | undefined;

/**
 * Both parts must match, since the same address on another network is another contract. A missing
 * network gives false before the address is compared.
 */
export function isMarudoIdentity(network: string | null | undefined, address: Address): boolean {
  return network === Network.BSC && isSameHex(address, BSC_CORE_MARKET.marudo);
}

export function isQorlxIdentity(network: string | null | undefined, address: Address): boolean {
  return network === Network.BSC && isSameHex(address, BSC_CORE_MARKET.qorlx);
}

/** Tokens whose price is never taken on trust. */
export function isBscCoreIdentity(network: string | null | undefined, address: Address): boolean {
  return isMarudoIdentity(network, address) || isQorlxIdentity(network, address);
}
