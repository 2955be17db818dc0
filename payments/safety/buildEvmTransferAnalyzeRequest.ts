import { numberToHex } from 'viem';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { type EvmGasPrices, selectGasPrices } from '@/wallet/evm/gasPrices';
import { buildTransferCall } from '@/wallet/evm/transferCall';
import type { AnalyzeRequest } from './analyzeTransaction';

/** A transfer on an EVM network, as the user typed it. */
export interface TransferSecurityInput extends EvmGasPrices {
  network: Network;
  from: string;
  recipient: string;
  uiAmount: string;
  decimals: number;
  isNative: boolean;
  /** Absent for the network's coin. */
  tokenAddress?: string;
}

/** The transaction that would be signed, in the form in which a page would ask for it. */
export function buildEvmTransferAnalyzeRequest(input: TransferSecurityInput): AnalyzeRequest {
  const { network, from, recipient: to, uiAmount, decimals, isNative, tokenAddress } = input;
  const token = isNative || !tokenAddress ? undefined : { contractAddress: tokenAddress, decimals };
  const { value, ...call } = buildTransferCall({ to, uiAmount, token });
  const prices = Object.entries(selectGasPrices(network, input)).flatMap(([name, price]) =>
    price === undefined ? [] : [[name, numberToHex(price)]],
  );
  return {
    chain: String(NetworkConfigs[network].chainId),
    origin: 'zanthorel_rn',
    method: 'eth_sendTransaction',
    params: [{ from, ...call, value: numberToHex(value), ...Object.fromEntries(prices) }],
  };
}
