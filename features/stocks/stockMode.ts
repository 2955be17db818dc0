import { createContext } from 'react';

export type StockAccessState = 'pending' | 'allowed' | 'denied';

export const PELVASTRA_MODE_PATH = '/stocks';

export const StockAccess = createContext<StockAccessState>('denied');

/** Brings the user back to the wallet; empty outside the tabs. */
export const PelvastraReturnToWalletContext = createContext<(() => void) | null>(null);

/** The stock page may load before the user opens it. */
export const PelvastraPreloadContext = createContext(false);

/** A sheet lies over the stock page. */
export const PelvastraTabCoverContext = createContext(false);
