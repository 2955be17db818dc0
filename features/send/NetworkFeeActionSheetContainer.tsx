/*
 * Connects the fee sheet to the quotes in the store and, unless told not to, asks for new ones
 * whenever it opens or its network changes while open. The sheet does not wait for that request:
 * it shows what the store holds at the time.
 */
import { type ComponentProps, useEffect } from 'react';
import { captureError } from '@/api/log/captureError';
import { isEvm } from '@/config/networkFamilies';
import { NetworkFeeActionSheet } from '@/ui/sheets/NetworkFeeActionSheet';
import { gasLimitWithHeadroom } from '@/wallet/evm/gasLimit';
import { supportsEip1559 } from '@/wallet/evm/network';
import {
  calcSolanaTransferFeeLamports,
  formatEvmGasCost,
  formatEvmGasPrice,
  formatSolanaGasCost,
  formatSolanaGasPrice,
} from './feeAmounts';
import { loadNetworkFee } from './loadNetworkFee';
import { useNetworkFeeStore } from './networkFeeStore';

/**
 * Built once outside the component, so the sheet gets the same object on every render.
 */
const feeHelpers = {
  formatEvmGasPrice,
  formatSolanaGasPrice,
  formatEvmGasCost,
  formatSolanaGasCost,
  calcSolanaTransferFeeLamports,
  gasLimitWithHeadroom,
  isEvm,
  supportsEip1559,
};

interface NetworkFeeActionSheetContainerProps
  extends Omit<ComponentProps<typeof NetworkFeeActionSheet>, 'networkFees' | 'feeHelpers'> {
  /** False where the screen below keeps the quotes fresh itself. */
  refreshOnOpen?: boolean;
}

/** The fee sheet over the current quotes. */
export function NetworkFeeActionSheetContainer({
  refreshOnOpen = true,
  ...sheet
}: NetworkFeeActionSheetContainerProps) {
  const { network, isOpen } = sheet;
  const networkFees = useNetworkFeeStore((state) => state.networkFees);

  useEffect(() => {
    if (!isOpen || !refreshOnOpen) return;
    // A failed load comes back as a result of kind `error`, not as a rejection. It is logged and
    // the sheet stays open over the quotes it has.
    void loadNetworkFee({ network }).then((load) => {
      if (load.kind !== 'error') return;
      captureError(load.error, { module: 'token-send', action: 'load-network-fee-sheet', network });
    });
  }, [network, isOpen, refreshOnOpen]);

  return <NetworkFeeActionSheet {...sheet} networkFees={networkFees} feeHelpers={feeHelpers} />;
}
