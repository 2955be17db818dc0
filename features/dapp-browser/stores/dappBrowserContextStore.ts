/*
 * Holds in memory the one page that the browser shows; no page is selected until the setter is
 * first called.
 */
import { create } from 'zustand';
import type { DappRecord } from '../rules/dappRecord';

interface DappBrowserContext {
  /** The page that the browser shows. */
  selectedDapp: DappRecord | null;
  setSelectedDapp: (dapp: DappRecord) => void;
}

export const useDappBrowserContextStore = create<DappBrowserContext>((set) => ({
  selectedDapp: null,
  setSelectedDapp: (selectedDapp) => set({ selectedDapp }),
}));
