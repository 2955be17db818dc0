import { createSignal } from '@/platform/signal/createSignal';
import '@/ui/i18n/messages/messageRules';
import { t } from '@/ui/i18n/t';
import {
  boundNativeImMessages,
  NativeImMessageCapacityError,
  type NativeImMessageMap,
} from '../model/messageBudget';

export type NativeImMessageUpdate =
  NativeImMessageMap | ((held: NativeImMessageMap) => NativeImMessageMap);

/** The messages of one account, within the budget. */
export interface NativeImMessageStore {
  getMessages(): NativeImMessageMap;
  subscribe(listener: () => void): () => void;
  /** Throws at once, with a text for the user, when too much has yet to be sent; nothing changes then. */
  update(update: NativeImMessageUpdate): void;
  /** Its messages are the last to go. */
  setActiveConversation(key: string | undefined): void;
}

export function createNativeImMessageStore(): NativeImMessageStore {
  const changes = createSignal();
  let messages: NativeImMessageMap = new Map();
  let activeKey: string | undefined;
  return {
    getMessages: () => messages,
    subscribe: changes.subscribe,
    update: (update) => {
      const next = typeof update === 'function' ? update(messages) : update;
      if (next === messages) return;
      messages = bound(next, messages, activeKey);
      changes.emit();
    },
    setActiveConversation: (key) => {
      activeKey = key;
    },
  };
}

function bound(
  next: NativeImMessageMap,
  held: NativeImMessageMap,
  activeKey: string | undefined,
): NativeImMessageMap {
  try {
    return boundNativeImMessages(next, held, activeKey);
  } catch (error) {
    if (!(error instanceof NativeImMessageCapacityError)) throw error;
    const { reason } = error;
    const key = reason === 'pending' ? 'social.messageQueueFull' : 'social.messageTooLarge';
    throw new NativeImMessageCapacityError(reason, t(key));
  }
}
