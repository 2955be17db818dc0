/*
 * Keeps a persisted list of recipients for each network. Adding and deleting both rebuild the
 * network's list through `without` and put it into a new `items` object, while stored data passes
 * through `readItems` before it becomes state.
 */
import { isRecord } from '@/api/isRecord';
import type { Network } from '@/config/network';
import { createPersistedStore } from '@/wallet/store/createPersistedStore';

type RecentAddresses = Partial<Record<Network, readonly string[]>>;

interface RecentAddressState {
  /** The newest first, as they were typed: readers decide which of them mean the same address. */
  items: RecentAddresses;
  addAddress: (network: Network, address: string) => void;
  deleteAddress: (network: Network, address: string) => void;
}

const MAX_ADDRESSES = 10;

/** Whom this device paid lately, whichever wallet paid. */
export const useRecentAddressStore = createPersistedStore<RecentAddressState>(
  {
    key: 'app-recent-address',
    version: 0,
    kept: ['items'],
    restore: ({ items }) => ({ items: readItems(items) }),
  },
  (set) => ({
    items: {},
    addAddress: (network, address) =>
      set(({ items }) => {
        // Taking the address out first makes a repeated payment move it up: [A, B, C] becomes [C,
        // A, B] when C is paid again. A new eleventh address pushes out the oldest.
        const list = [address, ...without(items[network], address)].slice(0, MAX_ADDRESSES);
        return { items: { ...items, [network]: list } };
      }),
    deleteAddress: (network, address) =>
      set(({ items }) => ({ items: { ...items, [network]: without(items[network], address) } })),
  }),
);

function without(list: readonly string[] = [], address: string): string[] {
  return list.filter((other) => other !== address);
}

function readItems(items: unknown): RecentAddresses {
  if (!isRecord(items)) return {};
  // A value that isn't an array is dropped with its network, and entries that aren't strings are
  // left out, so one damaged list doesn't cost the others.
  const lists = Object.entries(items).flatMap(([network, list]) =>
    Array.isArray(list) ? [[network, list.filter((address) => typeof address === 'string')]] : [],
  );
  return Object.fromEntries(lists);
}
