/*
 * Fills the place of the chat list when it has no rows to show, choosing between a loading state
 * and an invitation to add friends. The choice rests on useIsListKnown.
 */
import '@/ui/i18n/messages/messagingActions';
import '@/ui/i18n/messages/messagingHome';
import { router } from 'expo-router';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { useT } from '@/ui/i18n/t';
import { ImHomeEmptyState } from '../../messaging-kit/ImHomeEmptyState';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { useIsListKnown } from './useIsListKnown';

/** In place of the chats while there are none, or none are known. */
export function NoConversations() {
  const t = useT();
  const isKnown = useIsListKnown();
  // Without this check, an account with chats would be told that it has none until the first
  // refresh has settled.
  if (!isKnown) {
    return <ImScreenState loading compact message={t('social.chatsLoading')} />;
  }
  return (
    <ImHomeEmptyState
      icon={MessageCircle}
      title={t('social.chatsEmptyTitle')}
      message={t('social.chatsEmptyMessage')}
      actionLabel={t('social.addFriends')}
      onAction={() => router.push('/im/search/friends')}
    />
  );
}
