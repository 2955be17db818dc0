import { createMMKV } from 'react-native-mmkv';
import type { KeyValueStore } from './types';

const storage = createMMKV({ id: 'zanthorel' });

export const keyValue: KeyValueStore = {
  get: (key) => storage.getString(key) ?? null,
  set: (key, value) => storage.set(key, value),
  remove: (key) => {
    storage.remove(key);
  },
  keys: () => storage.getAllKeys(),
};
