import { getStringAsync, setStringAsync } from 'expo-clipboard';
import type { Clipboard } from './types';

export const clipboard: Clipboard = {
  read: () => getStringAsync(),
  write: async (text) => {
    if (!(await setStringAsync(text))) throw new Error('CLIPBOARD_NOT_WRITTEN');
  },
};
