import { createMMKV, type MMKV } from 'react-native-mmkv';
import type { KeyValueStore } from './types';

let opened: MMKV | null = null;

/** A failure reaches whoever asks, and the next call tries again. */
function open(): MMKV {
  opened ??= createMMKV({ id: 'zanthorel' });
  return opened;
}

export const keyValue: KeyValueStore = {
  get: (key) => open().getString(key) ?? null,
  set: (key, value) => open().set(key, value),
  remove: (key) => {
    open().remove(key);
  },
  keys: () => open().getAllKeys(),
};
