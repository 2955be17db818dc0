import type { LegacyImHistory } from './types';

/** In builds without the module there is no older history. */
export const noLegacyImHistory: LegacyImHistory = {
  listConversations: async () => ({ status: 'missing' }),
  readMessages: async () => ({ status: 'missing' }),
};
