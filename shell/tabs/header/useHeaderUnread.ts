/*
 * Joins two counts of unread messages into the one on the social mode. The larger wins, they are
 * not added: 3 from messaging and 5 from the background give 5.
 */
import { useBackgroundUnreadTotal } from '@/frame/app-config/useBackgroundUnreadTotal';
import { useNativeImNavigationState } from '@/im/useNativeImNavigationState';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { isSignedInToMessages } from '../navigation/isSignedInToMessages';

/** What waits in the social mode; messaging may be behind what came in the background. */
export function useHeaderUnread() {
  // Until messaging is signed in, its total counts as 0 and is not called unknown, so the
  // background count stands alone.
  const messaging = useNativeImNavigationState();
  const { selectedAccount } = useSelectedAccount();
  const background = useBackgroundUnreadTotal(selectedAccount?.address);
  const isSignedIn = isSignedInToMessages(messaging);
  return {
    unread: Math.max(isSignedIn ? messaging.unreadSummary.total : 0, background),
    unreadUnknown: isSignedIn && messaging.unreadSummary.totalUnknown,
  };
}
