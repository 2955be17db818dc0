/*
 * Chooses between waiting, refusing and trading by the selected wallet, and keeps the trading page
 * mounted under a key. useRetainedPage decides which selection the mounted page belongs to, and
 * the attempt tells it through retain and discard whether a sign-in was confirmed or dropped.
 * During a switch the page stays mounted but hidden, with the waiting view over it.
 */
import { useSyncExternalStore } from 'react';
import {
  getWalletCoreSessionOwner,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';
import { useEnvironmentValue } from '@/frame/app-config/useEnvironmentValue';
import { Box } from '@/ui/toolkit/Box';
import { StockAttemptView } from './StockAttemptView';
import { StockWaiting } from './StockWaiting';
import type { StockSandbox } from './types';
import { UnsupportedWallet } from './UnsupportedWallet';
import { useRetainedPage } from './useRetainedPage';
import { type StockSelection, useStockSelection } from './useStockSelection';

export interface WalletSessionProps {
  /** The app is in front and unlocked. */
  isActive: boolean;
  isFocused: boolean;
  isProduction: boolean;
  canAccess: () => boolean;
  onExit: () => void;
  sandbox: StockSandbox;
}

/** One attempt at the stock page for each wallet that the user selects. */
export function PelvastraWalletSession(props: WalletSessionProps) {
  // Undefined shows the waiting view; null is a selection that can't trade.
  const selection = useStockSelection();
  if (selection === undefined) return <StockWaiting />;
  if (selection === null) return <UnsupportedWallet onExit={props.onExit} />;
  return <TradingSession {...props} selection={selection} />;
}

function TradingSession(props: WalletSessionProps & { selection: StockSelection }) {
  const { isActive, isFocused, canAccess } = props;
  const baseUrl = useEnvironmentValue(getAppApiBaseUrl);
  const owner = useSyncExternalStore(subscribeWalletCoreSessionScope, getWalletCoreSessionOwner);
  // The selection returned here goes to the attempt. It has to stand after the props spread below,
  // which carries the newly selected one.
  const { mountKey, isSwitching, selection, retain, discard } = useRetainedPage({
    selection: props.selection,
    baseUrl,
    owner,
    canAccess,
    isShown: isActive && isFocused,
  });
  // Sight, touch and accessibility are switched off together, or a hidden page could still be
  // pressed or read out. Focus is withheld too, so the attempt treats the user as away.
  return (
    <Box className="flex-1">
      <Box
        className="flex-1"
        style={{ opacity: isSwitching ? 0 : 1, pointerEvents: isSwitching ? 'none' : 'auto' }}
        aria-hidden={isSwitching}
        importantForAccessibility={isSwitching ? 'no-hide-descendants' : 'auto'}
      >
        <StockAttemptView
          {...props}
          key={mountKey}
          isFocused={isFocused && !isSwitching}
          selection={selection}
          baseUrl={baseUrl}
          userId={owner.accountId ?? ''}
          onConfirmed={retain}
          onDiscarded={discard}
        />
      </Box>
      {isSwitching ? (
        <Box className="absolute inset-0">
          <StockWaiting />
        </Box>
      ) : null}
    </Box>
  );
}
