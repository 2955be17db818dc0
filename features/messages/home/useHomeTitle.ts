/*
 * Picks the home's title from the state of the messaging connection, so that the heading doubles
 * as its status line.
 */
import '@/ui/i18n/messages/messageAlerts';
import '@/ui/i18n/messages/messagingHome';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';

/** The page's name, or how the connection is getting on. */
export function useHomeTitle(): string {
  const t = useT();
  const { connection } = useNativeImFields('connection');
  if (connection === 'connecting' || connection === 'reconnecting') {
    return t('social.chatsConnecting');
  }
  // Any state besides connecting, reconnecting and error gets the plain title.
  return t(connection === 'error' ? 'social.chatsOffline' : 'social.messagesTitle');
}
