import type { AppLanguage } from '@/config/preferences';
import type { TabLabelMetrics } from '@/frame/tabs/floatingTabBarLabel';
import type { StockTheme } from '../page/pageScripts';
import type { StockSandbox } from './types';
import type { StockSelection } from './useStockSelection';

export interface StockAttemptInput {
  /** The user looks at the stock mode, and no change of wallet is being settled. */
  focused: boolean;
  /** The page may prepare itself while the user is elsewhere. */
  mayPreload: boolean;
  sandbox: StockSandbox;
  isProduction: boolean;
  canAccess: () => boolean;
  selection: StockSelection;
  baseUrl: string;
  look: {
    theme: StockTheme;
    language: AppLanguage;
    dockLabel: TabLabelMetrics;
    background: string;
    foreground: string;
  };
  onExit: () => void;
  /** The page has signed in as this stock account. */
  onConfirmed: (externalUid: string) => void;
  /** What was confirmed holds no longer. */
  onDiscarded: () => void;
}
