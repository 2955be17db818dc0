import type { ReactNode } from 'react';

/** What can lie over the routes, lowest first. */
const LAYERS = ['dialog', 'toast', 'privacyMask', 'appLock', 'recovery'] as const;

export type LayerName = (typeof LAYERS)[number];

interface LayerEntry {
  id: string;
  name: LayerName;
  /** Takes the focus: nothing below can be pressed or read out. */
  isModal: boolean;
  /** The system's back request, while this is the topmost modal entry. */
  onDismiss?: () => void;
  content: ReactNode;
}

export interface LayerStore {
  /** All open entries in drawing order. */
  entries(): readonly LayerEntry[];
  set(entry: LayerEntry): void;
  remove(id: string): void;
  subscribe(listener: () => void): () => void;
}

export function createLayerStore(): LayerStore {
  let entries: readonly LayerEntry[] = [];
  const listeners = new Set<() => void>();
  const change = (next: readonly LayerEntry[]) => {
    entries = next;
    for (const listener of listeners) listener();
  };
  return {
    entries: () => entries,
    set(entry) {
      const isOpen = entries.some(({ id }) => id === entry.id);
      const next = isOpen
        ? entries.map((open) => (open.id === entry.id ? entry : open))
        : [...entries, entry];
      // The sort is stable: within a layer the entry opened last lies on top.
      change([...next].sort((a, b) => LAYERS.indexOf(a.name) - LAYERS.indexOf(b.name)));
    },
    remove: (id) => change(entries.filter((entry) => entry.id !== id)),
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}
