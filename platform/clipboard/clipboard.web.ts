import { getStringAsync, setStringAsync } from 'expo-clipboard';
import type { Clipboard } from './types';

let written: string | undefined;

/** A browser may let pages write, but not read: then the app knows only what it wrote itself. */
export const clipboard: Clipboard = {
  read: async () => {
    try {
      return await getStringAsync();
    } catch (error) {
      if (written === undefined) throw error;
      return written;
    }
  },
  write: async (text) => {
    if (!(await setStringAsync(text))) throw new Error('CLIPBOARD_NOT_WRITTEN');
    written = text;
  },
};
