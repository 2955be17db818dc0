/*
 * Reads the ways of paying from untyped values and admits those whose token is in the app's own
 * list. The chain's fields are read first, then the asset; from both follow the id and the list
 * entry that the sent values are held against.
 */
import type { Address } from 'viem';
import { networkIdToNetwork } from '@/config/networkConfigs';
import { DEFAULT_STABLE_TOKENS } from '@/wallet/db/defaultStableTokens';
import { address } from './address';
import { type UCardAsset, ucardAsset } from './cardValues';
import { integer, invalid, oneOf, record, string } from './values';

/** Ethereum and BNB Smart Chain. */
export type UCardChainId = '1' | '56';
/** The chain id, a colon and the asset. */
export type UCardPaymentOptionId = `${UCardChainId}:${UCardAsset}`;

export interface UCardChain {
  chainId: UCardChainId;
  tokenAddress: Address;
  tokenDecimals: number;
  /** The account that receives the payment. */
  receiverAddress: Address;
}

export interface UCardPaymentOption extends UCardChain {
  id: UCardPaymentOptionId;
  asset: UCardAsset;
}

export const chainId = oneOf<UCardChainId>(['1', '56']);
export const paymentOptionId = oneOf<UCardPaymentOptionId>([
  '1:USDT',
  '1:USDC',
  '56:USDT',
  '56:USDC',
]);

/**
 * Checks the form of the fields alone. The token is not compared with the list here, so a caller
 * that needs a known token goes through paymentOption.
 */
export function chain(value: unknown): UCardChain {
  const sent = record(value);
  return {
    chainId: chainId(sent.chainId),
    tokenAddress: address(sent.tokenAddress),
    tokenDecimals: integer(sent.tokenDecimals, 36),
    receiverAddress: address(sent.receiverAddress),
  };
}

/** Nobody can be made to pay in a contract that only bears the name of a stablecoin. */
export function paymentOption(value: unknown): UCardPaymentOption {
  const sent = record(value);
  // From here on chainId is the checked value and hides the reader of the same name.
  const { chainId, ...rest } = chain(sent);
  const asset = ucardAsset(sent.asset);
  const id: UCardPaymentOptionId = `${chainId}:${asset}`;
  // The id is rebuilt rather than believed: chain '56' with USDT must have been sent as '56:USDT'.
  if (string(sent.id) !== id) invalid();
  const network = networkIdToNetwork(Number(chainId));
  const known = DEFAULT_STABLE_TOKENS.find(
    (token) => token.network === network && token.symbol === asset,
  );
  // A token missing from the list gives undefined, which equals no address. Case is ignored
  // because it carries only a checksum. The decimals count too, since they set how many base units
  // make a whole token.
  const isGenuine =
    known?.address.toLowerCase() === rest.tokenAddress.toLowerCase() &&
    known.decimals === rest.tokenDecimals;
  return isGenuine ? { chainId, ...rest, id, asset } : invalid();
}
