/*
 * Keeps the user's recent and favourite pages, skipped introductions and site connections, and
 * brings them back after a restart. Actions replace lists and maps with new ones and leave the old
 * ones unchanged; the page lists get their contents from the collection rules. What was stored is
 * treated as unknown data: on load it passes through the type guards at the end, which drop a
 * damaged item and keep its neighbours.
 */
import { getActivityBaseUrl } from '@/api/activity/activityUrls';
import { isRecord } from '@/api/isRecord';
import type { Network } from '@/config/network';
import { isSupportedNetwork } from '@/config/networkConfigs';
import { createPersistedStore } from '@/wallet/store/createPersistedStore';
import {
  resolveDappCollectionDelete,
  resolveFavoriteDappAdd,
  resolveRecentDappAdd,
  withoutRetiredQuvDapps,
} from '../rules/dappCollections';
import type { DappRecord } from '../rules/dappRecord';

/** What the user granted to a site. */
export interface DappConnection {
  origin: string;
  address: string;
  network: Network;
  /** In milliseconds. */
  connectedAt: number;
}

interface DappLists {
  /** The newest comes first, in both lists. */
  recentDapps: readonly DappRecord[];
  favoriteDapps: readonly DappRecord[];
  /** The addresses whose introduction an account no longer wants to see. */
  introSkippedUrlsByAccount: Readonly<Record<string, readonly string[]>>;
  /**
   * Keyed by the connection's own `origin`, so a site has at most one.
   */
  connectionsByOrigin: Readonly<Record<string, DappConnection>>;
}

interface DappActions {
  addRecentDapp: (dapp: DappRecord) => void;
  addFavoriteDapp: (dapp: DappRecord) => void;
  deleteRecentDapp: (url: string) => void;
  deleteFavoriteDapp: (url: string) => void;
  setDappIntroSkipped: (accountKey: string, url: string, skipped: boolean) => void;
  /** Takes the place of the site's earlier connection. */
  connectDapp: (connection: DappConnection) => void;
  disconnectDapp: (origin: string) => void;
}

export const useDappStore = createPersistedStore<DappLists & DappActions>(
  {
    key: 'app-dapp',
    version: 0,
    kept: ['recentDapps', 'favoriteDapps', 'introSkippedUrlsByAccount', 'connectionsByOrigin'],
    // Each field is checked by itself: one that is missing or damaged becomes empty and the others
    // survive.
    restore: (stored) => ({
      recentDapps: restoreDapps(stored.recentDapps),
      favoriteDapps: restoreDapps(stored.favoriteDapps),
      introSkippedUrlsByAccount: restoreEntries(stored.introSkippedUrlsByAccount, isTextList),
      connectionsByOrigin: restoreEntries(stored.connectionsByOrigin, isConnection),
    }),
  },
  (set) => ({
    recentDapps: [],
    favoriteDapps: [],
    introSkippedUrlsByAccount: {},
    connectionsByOrigin: {},

    addRecentDapp: (dapp) =>
      set(({ recentDapps }) => ({
        recentDapps: resolveRecentDappAdd(recentDapps, dapp, getActivityBaseUrl()),
      })),
    addFavoriteDapp: (dapp) =>
      set(({ favoriteDapps }) => ({
        favoriteDapps: resolveFavoriteDappAdd(favoriteDapps, dapp, getActivityBaseUrl()),
      })),
    deleteRecentDapp: (url) =>
      set(({ recentDapps }) => ({ recentDapps: resolveDappCollectionDelete(recentDapps, url) })),
    deleteFavoriteDapp: (url) =>
      set(({ favoriteDapps }) => ({
        favoriteDapps: resolveDappCollectionDelete(favoriteDapps, url),
      })),

    setDappIntroSkipped: (accountKey, url, skipped) =>
      set(({ introSkippedUrlsByAccount }) => {
        // Taking the address out first keeps it from appearing twice. With ['a', 'b'], skipping
        // 'a' gives ['b', 'a'], and no longer skipping it gives ['b'].
        const others = (introSkippedUrlsByAccount[accountKey] ?? []).filter((item) => item !== url);
        const urls = skipped ? [...others, url] : others;
        // An account whose last address is taken out keeps an empty list.
        return { introSkippedUrlsByAccount: { ...introSkippedUrlsByAccount, [accountKey]: urls } };
      }),

    connectDapp: (connection) =>
      set(({ connectionsByOrigin }) => ({
        connectionsByOrigin: { ...connectionsByOrigin, [connection.origin]: connection },
      })),
    disconnectDapp: (origin) =>
      set((state) => {
        // For an unknown origin the same object goes back, so the state doesn't change.
        if (!state.connectionsByOrigin[origin]) return state;
        // Copies all entries but this one, since the current map is read-only and may be in use
        // elsewhere.
        const { [origin]: _ended, ...connectionsByOrigin } = state.connectionsByOrigin;
        return { connectionsByOrigin };
      }),
  }),
);

/**
 * The shape check comes first, so the rule for retired pages gets only complete records.
 */
function restoreDapps(value: unknown): readonly DappRecord[] {
  const dapps = Array.isArray(value) ? value.filter(isDapp) : [];
  return withoutRetiredQuvDapps(dapps, getActivityBaseUrl());
}

/**
 * Filters a stored map by its values and leaves the keys as they are; anything that is no record
 * gives an empty map.
 */
function restoreEntries<T>(value: unknown, isEntry: (entry: unknown) => entry is T) {
  const entries = Object.entries(isRecord(value) ? value : {});
  return Object.fromEntries(
    entries.filter((entry): entry is [string, T] => isEntry(entry[1])),
  ) as Record<string, T>;
}

function isDapp(value: unknown): value is DappRecord {
  // A missing field is undefined and fails the check, so all four must be there; an empty text
  // passes.
  return isRecord(value) && isTextList([value.name, value.url, value.icon, value.description]);
}

function isTextList(value: unknown): value is readonly string[] {
  // An empty list passes, as `every` holds for it.
  return Array.isArray(value) && value.every((item) => typeof item === 'string');
}

/**
 * A connection on a network that is no longer supported is dropped on load, so the site has to
 * connect again.
 */
function isConnection(value: unknown): value is DappConnection {
  return (
    isRecord(value) &&
    typeof value.origin === 'string' &&
    typeof value.address === 'string' &&
    typeof value.network === 'string' &&
    isSupportedNetwork(value.network) &&
    typeof value.connectedAt === 'number'
  );
}
