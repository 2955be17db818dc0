/*
 * Keeps the update fields and operations in memory, where callers can replace them and later
 * restore them. Parameters and download state live in holders of their own, apart from the
 * exported object, so a reset has to restore all three.
 */
import { createStateHolder } from './createStateHolder';
import type { AvailableUpdate, Updates, UseUpdateState } from './types';

type Mutable<T> = { -readonly [Key in keyof T]: T[Key] };

const state = createStateHolder();
const extraParams = new Map<string, string>();

const initial: Updates = {
  isEnabled: true,
  isBuiltIn: true,
  updateId: '00000000-0000-4000-8000-000000000001',
  runtimeVersion: '2.6.0',
  createdAt: new Date('2026-01-01T00:00:00Z'),
  metadata: undefined,
  localFiles: {},
  readExtraParams: async () => Object.fromEntries(extraParams),
  setExtraParam: async (name, value) => {
    if (value === null) extraParams.delete(name);
    else extraParams.set(name, value);
  },
  check: async (): Promise<AvailableUpdate> => ({ kind: 'none' }),
  fetch: async () => state.set({ isUpdatePending: true }),
  reload: async () => {},
};

/**
 * A copy, so that assigning to it leaves the initial values intact for the reset.
 */
export const updates: Mutable<Updates> = { ...initial };

export const useUpdateState: UseUpdateState = state.useState;

/** Replaces fields and operations until the next reset. */
export function setUpdates(changes: Partial<Updates>): void {
  Object.assign(updates, changes);
}

export const setUpdateState = state.set;

export function resetUpdates(): void {
  Object.assign(updates, initial);
  extraParams.clear();
  state.reset();
}
