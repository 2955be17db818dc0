import type { KeyValueStore } from './types';

/** Other scripts of the same origin may use localStorage too. */
const prefix = 'zanthorel/';

export const keyValue: KeyValueStore = {
  get: (key) => localStorage.getItem(prefix + key),
  set: (key, value) => localStorage.setItem(prefix + key, value),
  remove: (key) => localStorage.removeItem(prefix + key),
  keys: () =>
    Object.keys(localStorage)
      .filter((key) => key.startsWith(prefix))
      .map((key) => key.slice(prefix.length)),
};
