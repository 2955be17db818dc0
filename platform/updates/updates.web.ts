/*
 * Plays through the update cycle in a browser against a local server, with key-value storage as
 * the memory between page loads. A fetch keeps the newest entry in a variable, a reload stores it
 * and loads the page again, and the new page reads it back as the running one. A reload without a
 * fetch before it in the same page keeps the running entry.
 */
import Constants from 'expo-constants';
import { httpFetch } from '@/platform/http/http';
import { keyValue } from '@/platform/key-value/keyValue';
import { createStateHolder } from './createStateHolder';
import type { Updates, UseUpdateState } from './types';

interface RunnableUpdate {
  id: string;
  createdAt: string;
}

/** What the local stand-in answers; null for nothing new. */
type Published = RunnableUpdate | 'rollback' | null;

/** Without a stand-in there are no updates. */
const server = process.env.EXPO_PUBLIC_LOCAL_UPDATES_URL;
const RUNNING_KEY = 'browser-running-update';
const PARAMS_KEY = 'browser-update-params';
const BUILT_IN: RunnableUpdate = {
  id: '00000000-0000-4000-8000-000000000001',
  createdAt: '2026-01-01T00:00:00.000Z',
};

const state = createStateHolder();
const runtimeVersion = Constants.expoConfig?.version ?? '';
/**
 * With nothing stored, the text "null" parses to null and the built-in entry runs.
 */
const running: RunnableUpdate = JSON.parse(keyValue.get(RUNNING_KEY) ?? 'null') ?? BUILT_IN;
let fetched: RunnableUpdate | null = null;

const readParams = (): Record<string, string> => JSON.parse(keyValue.get(PARAMS_KEY) ?? '{}');

async function askServer(path: string): Promise<Response> {
  // Later keys win, so a stored parameter called "running" can't displace the real value.
  const query = new URLSearchParams({ ...readParams(), runtimeVersion, running: running.id });
  const response = await httpFetch(`${server}/${path}?${query}`);
  if (!response.ok) throw new Error('UPDATE_SERVER_UNREACHABLE');
  return response;
}

const findNewest = async (): Promise<Published> => (await askServer('newest')).json();

/** The page always runs the same code: a reload only takes on the name of the fetched update. */
export const updates: Updates = {
  isEnabled: Boolean(server),
  isBuiltIn: running.id === BUILT_IN.id,
  updateId: server ? running.id : null,
  runtimeVersion: server ? runtimeVersion : null,
  createdAt: server ? new Date(running.createdAt) : null,
  metadata: undefined,
  localFiles: {},
  readExtraParams: async () => readParams(),
  setExtraParam: async (name, value) => {
    const { [name]: _former, ...others } = readParams();
    const params = value === null ? others : { ...others, [name]: value };
    keyValue.set(PARAMS_KEY, JSON.stringify(params));
  },
  check: async () => {
    const newest = await findNewest();
    if (newest === 'rollback') return { kind: 'rollback' };
    return newest ? { kind: 'update', id: newest.id } : { kind: 'none' };
  },
  fetch: async () => {
    state.set({ isDownloading: true, progress: 0 });
    try {
      const newest = await findNewest();
      // Reads the body to its end, so progress reaches 1 only after all bytes have arrived.
      await (await askServer('bundle')).arrayBuffer();
      // A rollback is kept as the built-in entry, which makes isBuiltIn true after the reload.
      // With nothing new, this is null and no update is pending.
      fetched = newest === 'rollback' ? BUILT_IN : newest;
      state.set({ progress: 1, isUpdatePending: fetched !== null });
    } finally {
      // Runs after a failure too; otherwise subscribers would go on seeing a download.
      state.set({ isDownloading: false });
    }
  },
  reload: async () => {
    if (fetched) keyValue.set(RUNNING_KEY, JSON.stringify(fetched));
    location.reload();
  },
};

export const useUpdateState: UseUpdateState = state.useState;
