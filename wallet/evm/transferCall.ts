import { type Address, encodeFunctionData, erc20Abi, getAddress, type Hex, isAddress } from 'viem';
import { toBaseUnits } from '@/wallet/baseUnits';

const COIN_DECIMALS = 18;

export interface EvmPayment {
  to: string;
  uiAmount: string;
  /** Left out for the network's coin. */
  token?: { contractAddress: string; decimals: number };
}

/** What a transaction asks of the chain, apart from nonce and fee. */
export interface EvmTransferCall {
  to: Address;
  value: bigint;
  data?: Hex;
}

/** Whatever is estimated, analysed or signed for a payment is made here, so that it is the same. */
export function buildTransferCall({ to, uiAmount, token }: EvmPayment): EvmTransferCall {
  const recipient = parseRecipient(to);
  if (!token) return { to: recipient, value: toBaseUnits(uiAmount, COIN_DECIMALS) };
  const amount = toBaseUnits(uiAmount, token.decimals);
  const data = encodeFunctionData({
    abi: erc20Abi,
    functionName: 'transfer',
    args: [recipient, amount],
  });
  return { to: getAddress(token.contractAddress), value: 0n, data };
}

/** Refuses mixed letter case that doesn't match: the address was mistyped. */
function parseRecipient(to: string): Address {
  if (!isAddress(to)) throw new Error('RECIPIENT_INVALID');
  return getAddress(to);
}
