import { create, type StateCreator, type StoreApi, type UseBoundStore } from 'zustand';
import { isRecord } from '@/api/isRecord';
import { captureError } from '@/api/log/captureError';
import { keyValue } from '@/platform/key-value/keyValue';

type StoredFields = Readonly<Record<string, unknown>>;

export interface PersistedStoreOptions<State> {
  /** The record's name in the key-value store. */
  key: string;
  version: number;
  /** The fields that outlive the process. */
  kept: readonly (keyof State & string)[];
  /**
   * Checks the stored fields, which a store of `version` wrote, and brings them to today's form.
   * A field that is left out or undefined starts from its initial value.
   */
  restore: (stored: StoredFields, version: number) => Partial<State>;
}

export type PersistedStore<State> = UseBoundStore<StoreApi<State>> & {
  /** Reads the record again, for a retry after a read that failed; gives whether it could be read. */
  load: () => boolean;
};

/**
 * A store whose kept fields are read before its first use and written after every change.
 * Until the record could be read nothing is written, so no change can replace what is stored.
 */
export function createPersistedStore<State extends object>(
  { key, version, kept, restore }: PersistedStoreOptions<State>,
  createState: StateCreator<State>,
): PersistedStore<State> {
  const store = create(createState);
  let loaded = false;

  const toText = (state: State) =>
    JSON.stringify({ state: Object.fromEntries(kept.map((name) => [name, state[name]])), version });

  const write = (text: string) => {
    try {
      keyValue.set(key, text);
    } catch (error) {
      captureError(error, { operation: 'write_persisted_store', key });
    }
  };

  const readFields = (text: string | null): Partial<State> => {
    if (text === null) return restore({}, version);
    try {
      const record = parseRecord(text);
      return restore(record.state, record.version);
    } catch (error) {
      captureError(error, { operation: 'restore_persisted_store', key });
      return restore({}, version);
    }
  };

  const load = () => {
    let text: string | null;
    try {
      text = keyValue.get(key);
    } catch (error) {
      captureError(error, { operation: 'read_persisted_store', key });
      return false;
    }
    const initial = store.getInitialState();
    const fields = Object.fromEntries(kept.map((name) => [name, initial[name]]));
    const restored = Object.entries(readFields(text)).filter(([, value]) => value !== undefined);
    store.setState({ ...fields, ...Object.fromEntries(restored) } as Partial<State>);
    loaded = true;
    const current = toText(store.getState());
    if (current !== text) write(current);
    return true;
  };

  load();
  store.subscribe((state, previous) => {
    if (loaded && kept.some((name) => state[name] !== previous[name])) write(toText(state));
  });
  return Object.assign(store, { load });
}

function parseRecord(text: string): { state: StoredFields; version: number } {
  const record: unknown = JSON.parse(text);
  if (!isRecord(record) || !isRecord(record.state)) throw new Error('STORED_RECORD_INVALID');
  return { state: record.state, version: typeof record.version === 'number' ? record.version : 0 };
}
