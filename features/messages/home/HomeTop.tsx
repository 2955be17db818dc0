/*
 * Draws what scrolls above the chats: a notice about an obstacle, the removal offer, the live
 * rail, the live inbox entry and the heading with the number of chats. The live items come from
 * the list, while groups, profiles and the obstacle are read here.
 */
import '@/ui/i18n/messages/messagingHome';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { ImInlineNotice } from '../../messaging-kit/ImInlineNotice';
import type { NativeImHomeLiveItem } from '../../messaging-kit/liveItems';
import { NativeImLiveInboxEntry } from '../../messaging-kit/NativeImLiveInboxEntry';
import { NativeImLiveNowRail } from '../../messaging-kit/NativeImLiveNowRail';
import { useHomeEntry } from '../../messaging-kit/useHomeEntry';
import { ImConversationSection } from '../ImConversationSection';
import { PrivateRemovalOffer } from './PrivateRemovalOffer';

interface HomeTopProps {
  liveItems: readonly NativeImHomeLiveItem[];
  onOpenLive: (roomId: string) => void;
}

/** What stands above the chats, and scrolls with them. */
export function HomeTop({ liveItems, onOpenLive }: HomeTopProps) {
  const t = useT();
  const { groups, profiles, conversations } = useNativeImFields(
    'groups',
    'profiles',
    'conversations',
  );
  const { obstacle, retry } = useHomeEntry();
  // Lets the rail find a group by its id without searching the list for each item.
  const groupsById = new Map(groups.map((group) => [group.id, group]));
  // The obstacle's own text goes before the translated one. While it is still verifying, the
  // notice offers no retry. With no chats the heading is left out, and the list shows its empty
  // state instead.
  return (
    <>
      {obstacle ? (
        <ImInlineNotice
          message={obstacle.text ?? t(obstacle.messageKey)}
          onRetry={obstacle.isVerifying ? undefined : retry}
        />
      ) : null}
      <PrivateRemovalOffer />
      <NativeImLiveNowRail
        items={liveItems}
        groups={groupsById}
        profiles={profiles}
        onOpen={onOpenLive}
      />
      <NativeImLiveInboxEntry />
      {conversations.length > 0 ? (
        <ImConversationSection title={t('social.chatsTitle')} count={conversations.length} />
      ) : null}
    </>
  );
}
