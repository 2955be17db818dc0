import type { Network } from '@/config/network';
import type { EvmGasPrices } from '@/wallet/evm/gasPrices';

/** The draft as far as it is typed. The prices are those of the chosen fee level. */
export interface GasEstimateInput extends EvmGasPrices {
  network: Network;
  fromAddress: string;
  toAddress: string;
  /** The token's contract, mint or Pi asset. */
  contractAddress: string;
  decimals: number;
  is_native: boolean;
  sendAmount: string;
}

export interface EstimatedGas {
  kind: 'estimated';
  /** Gas without headroom, compute units, the whole fee in sun, or 1 for Pi. */
  gas: bigint;
  /** What the transfer owes beyond gas, in wei; on the networks that charge it. */
  extraNativeFee?: bigint;
  /** Told by Tron alone. */
  insufficientFunds?: boolean;
}
