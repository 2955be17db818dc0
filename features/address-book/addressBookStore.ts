import { isRecord } from '@/api/isRecord';
import type { Network } from '@/config/network';
import { isSupportedNetwork } from '@/config/networkConfigs';
import { createPersistedStore } from '@/wallet/store/createPersistedStore';

export interface AddressBookItem {
  id: string;
  /** Stands for its whole family: an address of Ethereum serves every EVM network. */
  network: Network;
  address: string;
  name: string;
  ext?: AddressBookItemExt;
}

interface AddressBookItemExt {
  /** The address was flagged when the entry was last saved. */
  risky?: boolean;
  riskLevel?: string;
  /** The networks that the entry is for, in place of its family's. */
  networks?: unknown;
  /** Fields of other versions stay as they are. */
  [field: string]: unknown;
}

interface AddressBookState {
  /** The one saved last comes first. */
  items: readonly AddressBookItem[];
  /** Adds an entry, or replaces the one with its id. */
  addItem: (item: AddressBookItem) => void;
  deleteItem: (id: string) => void;
}

export const useAddressBookStore = createPersistedStore<AddressBookState>(
  {
    key: 'app-address-book',
    version: 0,
    kept: ['items'],
    restore: ({ items }) => ({ items: Array.isArray(items) ? items.filter(isItem) : [] }),
  },
  (set) => ({
    items: [],
    addItem: (item) => set(({ items }) => ({ items: [item, ...without(items, item.id)] })),
    deleteItem: (id) => set(({ items }) => ({ items: without(items, id) })),
  }),
);

export function useAddressBookItems(): readonly AddressBookItem[] {
  return useAddressBookStore(({ items }) => items);
}

export function findAddressBookItemById(id: string): AddressBookItem | undefined {
  return useAddressBookStore.getState().items.find((item) => item.id === id);
}

export function isAddressBookItemRisky({ ext }: AddressBookItem): boolean {
  return Boolean(ext?.risky);
}

function without(items: readonly AddressBookItem[], id: string) {
  return items.filter((item) => item.id !== id);
}

function isItem(value: unknown): value is AddressBookItem {
  return (
    isRecord(value) &&
    typeof value.id === 'string' &&
    typeof value.address === 'string' &&
    typeof value.name === 'string' &&
    typeof value.network === 'string' &&
    isSupportedNetwork(value.network) &&
    (value.ext === undefined || isRecord(value.ext))
  );
}
