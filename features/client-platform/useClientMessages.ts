/*
 * Loads the client messages through a shared query and gives them out with the unread count, a way
 * to mark one as read and a refresh. The query key is made of the account, the session generation
 * and the language, so a change of one of them leads to a list of its own. Returning to the front
 * or receiving a client message push can refetch, if the caller opts in. `fetchMessages`
 * reconciles the server's list with the over-the-air notices before it is stored.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { listClientMessages } from '@/api/wallet-core/clientMessages';
import {
  getWalletCoreSessionOwner,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { isClientMessageNotification } from '@/im/model/notificationRoutes';
import { appState } from '@/platform/app-state/appState';
import { notifications } from '@/platform/notifications/notifications';
import { useLanguage } from '@/ui/i18n/t';
import { clientMessageUnreadCount } from './messages/clientMessageList';
import { CLIENT_MESSAGES, markRead } from './messages/markRead';
import { reconcileOtaMessages } from './otaNotice';
import { reportAs } from './reportAs';

interface ClientMessagesOptions {
  enabled?: boolean;
  refreshOnClientPush?: boolean;
  refreshOnForeground?: boolean;
}

const FRESH_MS = 30_000;

/** What the server tells this installation; all who ask for it share one list. */
export function useClientMessages(options: ClientMessagesOptions = {}) {
  const { enabled = true, refreshOnClientPush = false, refreshOnForeground = false } = options;
  const client = useQueryClient();
  const language = useLanguage();
  const { accountId, generation } = useSyncExternalStore(
    subscribeWalletCoreSessionScope,
    getWalletCoreSessionOwner,
  );
  // `markRead` gets this same key, so it works on the list that is shown here. Without an account
  // the key holds 'anonymous'.
  const queryKey = [...CLIENT_MESSAGES, accountId ?? 'anonymous', generation, language];
  const messages = useQuery({
    queryKey,
    queryFn: () => fetchMessages(language),
    enabled,
    staleTime: FRESH_MS,
    retry: false,
  });

  // A refetch does not wait for the list to grow stale after 30 seconds. With `cancelRefetch:
  // false` a fetch already under way is joined instead of being started over.
  const refresh = () => messages.refetch({ cancelRefetch: false });
  // An effect event calls the latest `refresh` without being a dependency, so the effects below
  // need not subscribe anew on each render.
  const refreshNow = useEffectEvent(() => void refresh());
  useEffect(() => {
    if (!enabled || !refreshOnForeground) return;
    return appState.subscribe((status) => {
      if (status === 'active') refreshNow();
    });
  }, [enabled, refreshOnForeground]);
  useEffect(() => {
    if (!enabled || !refreshOnClientPush) return;
    return notifications.onReceived(({ data }) => {
      if (isClientMessageNotification(data)) refreshNow();
    });
  }, [enabled, refreshOnClientPush]);

  return {
    messages,
    unreadCount: clientMessageUnreadCount(messages.data),
    markRead: (code: string) => markRead(client, queryKey, code),
    refresh,
  };
}

async function fetchMessages(language: string) {
  try {
    return await reconcileOtaMessages(await listClientMessages(language));
  } catch (error) {
    reportAs('list_client_messages')(error);
    // Thrown on after the report, so that the query shows its error; `retry: false` keeps it from
    // trying again by itself.
    throw error;
  }
}
