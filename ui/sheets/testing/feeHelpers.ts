/*
 * Builds a FeeHelpers object from simple formatters and the wallet's own EVM functions.
 */
import BigNumber from 'bignumber.js';
import { isEvm } from '@/config/networkFamilies';
import { gasLimitWithHeadroom } from '@/wallet/evm/gasLimit';
import { supportsEip1559 } from '@/wallet/evm/network';
import type { FeeHelpers } from '../fee/feeCost';

/**
 * Zero, null and undefined all give "-". Otherwise format(9, 6) turns 5200n into "0.000005".
 */
const format =
  (decimals: number, shown: number, unit = '') =>
  (amount?: bigint | null) =>
    amount ? new BigNumber(String(amount)).shiftedBy(-decimals).toFixed(shown) + unit : '-';

/** For tests and samples: what the send feature hands to the fee sheet. */
export const feeHelpers: FeeHelpers = {
  formatEvmGasPrice: format(9, 4, ' Gwei'),
  formatSolanaGasPrice: format(9, 6, ' SOL'),
  formatEvmGasCost: format(18, 6),
  formatSolanaGasCost: format(9, 6),
  // Adding 999,999 before the division rounds a fraction of a lamport up: 1 unit at price 1 costs
  // 5,001.
  calcSolanaTransferFeeLamports: (units, price) => 5000n + (units * price + 999_999n) / 1_000_000n,
  gasLimitWithHeadroom,
  isEvm,
  supportsEip1559,
};
