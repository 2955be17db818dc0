import {
  getWalletCoreSessionOwner,
  getWalletCoreSessionScope,
  type WalletCoreSessionOwner,
} from '@/api/wallet-core/sessionScope';
import { clock } from '@/platform/clock/clock';
import type { PelvastraLaunchWallet } from '../launch/types';
import type { StockProcessSession } from './types';

const PRELOAD_MS = 60_000;

/** One launch and the page that came of it. */
export interface LaunchRun {
  /** Prepares the page while the user is elsewhere. */
  isBackground: boolean;
  /** The service has not answered yet. */
  isPending: boolean;
  /** The page shares its storage with other web views. */
  isShared: boolean;
  isOutdated: boolean;
  readonly abort: AbortController;
  readonly startedAt: number;
  /** Settles when the user comes to look. */
  readonly shown: Promise<void>;
  wallet?: Promise<PelvastraLaunchWallet>;
  processSession?: StockProcessSession;
  /** A new ticket is on its way to the page. */
  renewal?: AbortController;
  /** The page belongs to this owner, and where it runs natively to this one session. */
  bindOwner: (owner: WalletCoreSessionOwner) => void;
  bindSession: () => void;
  isSameUser: () => boolean;
  show: () => void;
  stop: () => void;
}

export function createLaunchRun(isBackground: boolean, onExpired: () => void): LaunchRun {
  const abort = new AbortController();
  const timer = isBackground ? setTimeout(onExpired, PRELOAD_MS) : undefined;
  let owner: WalletCoreSessionOwner | undefined;
  let sessionId: string | null | undefined;
  let tellShown = () => {};
  const shown = new Promise<void>((resolve) => {
    tellShown = resolve;
  });
  const run: LaunchRun = {
    isBackground,
    isPending: true,
    isShared: false,
    isOutdated: false,
    abort,
    startedAt: clock.monotonicNow(),
    shown,
    bindOwner: (next) => {
      owner = next;
    },
    bindSession: () => {
      sessionId = getWalletCoreSessionScope().sessionId;
    },
    isSameUser: () =>
      (!owner || getWalletCoreSessionOwner() === owner) &&
      (sessionId === undefined || getWalletCoreSessionScope().sessionId === sessionId),
    show: () => {
      run.isBackground = false;
      clearTimeout(timer);
      tellShown();
    },
    stop: () => {
      clearTimeout(timer);
      abort.abort();
      run.renewal?.abort();
      run.processSession?.cancel();
    },
  };
  return run;
}
