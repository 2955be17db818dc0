import { usePathname } from 'expo-router';
import type { ReactNode } from 'react';
import { LanguageSettingsSheet } from '@/features/settings/LanguageSettingsSheet';
import {
  PELVASTRA_MODE_PATH,
  PelvastraPreloadContext,
  PelvastraReturnToWalletContext,
  PelvastraTabCoverContext,
  StockAccess,
  type StockAccessState,
} from '@/features/stocks/stockMode';
import { WithoutTopInset } from '@/frame/tabs/WithoutTopInset';

/** From these the stock mode is one press away. */
const PRELOAD_PATHS: readonly string[] = [
  '/home',
  '/config/wallet-management',
  PELVASTRA_MODE_PATH,
];

interface StockModeFrameProps {
  access: StockAccessState;
  /** The stock page may run: it is offered and the app is unlocked. */
  canRun: boolean;
  onReturnToWallet: () => void;
  isLanguageSheetOpen: boolean;
  onCloseLanguageSheet: () => void;
  children: ReactNode;
}

/** What the stock mode learns from the tabs around it. */
export function StockModeFrame(props: StockModeFrameProps) {
  const canPreload = PRELOAD_PATHS.includes(usePathname()) && props.canRun;
  return (
    <StockAccess value={props.access}>
      <PelvastraReturnToWalletContext value={props.onReturnToWallet}>
        <PelvastraPreloadContext value={canPreload}>
          <PelvastraTabCoverContext value={props.isLanguageSheetOpen}>
            {props.children}
            {props.isLanguageSheetOpen ? (
              <WithoutTopInset>
                <LanguageSettingsSheet onClose={props.onCloseLanguageSheet} />
              </WithoutTopInset>
            ) : null}
          </PelvastraTabCoverContext>
        </PelvastraPreloadContext>
      </PelvastraReturnToWalletContext>
    </StockAccess>
  );
}
