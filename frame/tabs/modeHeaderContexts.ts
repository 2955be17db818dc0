import { createContext, type ReactNode } from 'react';

/** The header above the messaging tabs, which their own layout draws. */
export const WalletSocialModeHeaderContext = createContext<ReactNode>(null);

export const ModeHeadersContext = createContext<{ wallet: ReactNode; stocks: ReactNode }>({
  wallet: null,
  stocks: null,
});
