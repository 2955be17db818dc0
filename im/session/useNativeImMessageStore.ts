import { useLayoutEffect, useState, useSyncExternalStore } from 'react';
import type { NativeImMessageMap } from '../model/messageBudget';
import { activeConversationKey } from './activeConversation';
import {
  createNativeImMessageStore,
  type NativeImMessageStore,
  type NativeImMessageUpdate,
} from './messageStore';

interface Account {
  readonly accountId?: string;
  readonly address?: string;
}

/**
 * The messages of the account, and the function that changes them. Another account starts with none, and
 * what still comes for the last one doesn't reach it.
 */
export function useNativeImMessageStore(
  account: Account | undefined,
  path: string,
): readonly [NativeImMessageMap, (update: NativeImMessageUpdate) => void] {
  const [held, setHeld] = useState(() => openStore(account));
  const isCurrent = held.accountId === account?.accountId && held.address === account?.address;
  const current = isCurrent ? held : openStore(account);
  if (!isCurrent) setHeld(current);

  const { store } = current;
  const activeKey = activeConversationKey(path);
  useLayoutEffect(() => store.setActiveConversation(activeKey), [store, activeKey]);
  return [useSyncExternalStore(store.subscribe, store.getMessages), store.update];
}

function openStore(account?: Account): Account & { readonly store: NativeImMessageStore } {
  const { accountId, address } = account ?? {};
  return { accountId, address, store: createNativeImMessageStore() };
}
