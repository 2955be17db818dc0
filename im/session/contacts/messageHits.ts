import '@/ui/i18n/messages/messageSearch';
import { createStore } from 'zustand/vanilla';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { searchNativeImDeviceMessages } from './searchNativeImDeviceMessages';

export interface MessageHits {
  /** What they were looked for with; they count for nothing else. */
  readonly query: string;
  readonly messages: readonly NativeImMessage[];
  readonly loading: boolean;
  readonly error: MessageKey | null;
}

/** Typing rests that long before the service is asked. */
const PAUSE_MS = 450;

/** What the service finds in the chats of one user, while `isCurrent` holds. */
export function createMessageHits(userId: string, isCurrent: () => boolean) {
  const store = createStore<MessageHits>(() => ({
    query: '',
    messages: [],
    loading: false,
    error: null,
  }));

  async function load(query: string, isWanted: () => boolean): Promise<void> {
    const { messages, failed } = await searchNativeImDeviceMessages(query, userId, isWanted);
    if (!isWanted()) return;
    const error = failed ? 'social.messageUpgradeDeviceSearchUnavailable' : null;
    store.setState({ messages, loading: false, error });
  }

  return {
    getState: store.getState,
    subscribe: store.subscribe,
    /** What this gives ends the search. */
    search: (query: string): (() => void) => {
      let isWanted = true;
      store.setState({ query, messages: [], loading: true, error: null });
      const timer = setTimeout(() => void load(query, () => isWanted && isCurrent()), PAUSE_MS);
      return () => {
        isWanted = false;
        clearTimeout(timer);
        store.setState({ loading: false });
      };
    },
  };
}
