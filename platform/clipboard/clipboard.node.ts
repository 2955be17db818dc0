import type { Clipboard } from './types';

let content = '';

export const clipboard: Clipboard = {
  read: async () => content,
  write: async (text) => {
    content = text;
  },
};
