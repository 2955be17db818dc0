import { captureError, type ErrorMeta } from '@/api/log/captureError';
import type { Network } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { getWalletCacheSnapshot } from '@/wallet/cache/walletCacheStore';
import type { WalletAccountRow } from '@/wallet/db/schema';
import {
  createWalletTokenLoader,
  loadAssetTokenCache,
  loadTokenCache,
} from '@/wallet/session/loadTokenCache';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { resolveSelectedAccount } from '@/wallet/session/resolveSelectedAccount';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import { readUnreadNetworks } from './readUnreadNetworks';
import { refreshAssetHome } from './refreshAssetHome';

export const ASSET_HOME_REFRESH_COOLDOWN_MS = 15_000;

/** An automatic refresh is skipped soon after the last one; a manual one never is. */
type RefreshKind = 'auto' | 'manual';

interface HomeSelection {
  account?: WalletAccountRow;
  network?: Network;
}

interface HomeRefresherPorts {
  /** The rows are read. */
  readonly onCacheLoaded: () => void;
  /** Whether something that the last run was to read is still missing. */
  readonly onEnd: (hasFailed: boolean) => void;
}

/** Refreshes the asset home, one run at a time. */
export function createHomeRefresher({ onCacheLoaded, onEnd }: HomeRefresherPorts) {
  let running: Promise<boolean> | undefined;
  let lastAutomatic: { key: string; at: number } | undefined;
  /** Ends with what the last run left to be read beside it. */
  let lastEnd = Promise.resolve(true);
  let hasFailed = false;

  /** Resolves to whether all went well. During a run everyone gets that run's result. */
  function request(kind: RefreshKind): Promise<boolean> {
    if (running) return running;
    let key = buildAssetHomeRefreshKey(readSelection());
    // A clock that was set back must not hold refreshes off until it has caught up.
    const isFresh =
      lastAutomatic?.key === key &&
      Math.abs(clock.now() - lastAutomatic.at) < ASSET_HOME_REFRESH_COOLDOWN_MS;
    if (kind === 'auto' && isFresh) return Promise.resolve(true);

    const start = () => {
      const selection = readSelection();
      key = buildAssetHomeRefreshKey(selection);
      const main = run(selection);
      const end = main.then((succeeded) => succeeded && readRest(selection));
      lastEnd = end;
      void end.then((isComplete) => {
        if (lastEnd === end) finish(isComplete);
      });
      return main;
    };
    // At a start this page is here first: without the wallets it would read everything twice.
    const hasWallets = getWalletCacheSnapshot().wallets.length > 0;
    running = (hasWallets ? start() : loadWalletCache().then(start, start)).then((succeeded) => {
      running = undefined;
      if (succeeded && kind === 'auto') lastAutomatic = { key, at: clock.now() };
      // Who switched the account meanwhile was given this run, which did nothing for the new one.
      if (buildAssetHomeRefreshKey(readSelection()) !== key) void request('auto');
      return succeeded;
    });
    return running;
  }

  async function run({ account, network }: HomeSelection): Promise<boolean> {
    try {
      await reloadTokens().finally(onCacheLoaded);
      if (account && network) await refreshAssetHome(account, network);
      return true;
    } catch (error) {
      report(error, { operation: 'refresh_asset_home', network });
      return false;
    }
  }

  /** Some nodes may take long: nobody waits for all networks. */
  async function readRest({ account, network }: HomeSelection): Promise<boolean> {
    if (!account || network) return true;
    try {
      await readUnreadNetworks(account);
      return true;
    } catch (error) {
      report(error, { operation: 'read_unread_networks' });
      return false;
    }
  }

  /** Once for all that fail in a row. */
  function report(error: unknown, meta: ErrorMeta): void {
    if (!hasFailed) captureError(error, meta);
  }

  function finish(isComplete: boolean): void {
    hasFailed = !isComplete;
    // The next one isn't skipped.
    if (hasFailed) lastAutomatic = undefined;
    onEnd(hasFailed);
  }

  return {
    request,
    /** Rejects while something is still missing. */
    lookAgain: async () => {
      await request('auto');
      if (!(await lastEnd)) throw new Error('The asset home is not complete');
    },
  };
}

async function reloadTokens(): Promise<void> {
  // Of the account that this run is for: another may be selected while the first rows are read.
  const loadWalletTokens = createWalletTokenLoader(getWalletSessionSnapshot());
  await loadTokenCache();
  await loadWalletTokens();
  await loadAssetTokenCache();
}

function readSelection(): HomeSelection {
  const { wallets, walletAccounts: accounts } = getWalletCacheSnapshot();
  const stored = getWalletSessionSnapshot();
  const { selectedAccount } = resolveSelectedAccount({ ...stored, wallets, accounts });
  return { account: selectedAccount, network: stored.selectedNetwork };
}

function buildAssetHomeRefreshKey({ account, network }: HomeSelection): string {
  return `${account?.id ?? 'no-account'}:${network ?? 'no-network'}`;
}
