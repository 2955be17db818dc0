/*
 * Stacks the banners of a group chat in a fixed order: governance, live broadcast, announcement,
 * pinned message, mentions. The controllers are passed on to banners that decide for themselves
 * what to show, while the live room and the announcement are judged here. Nothing is fetched or
 * stored in this component.
 */
import '@/ui/i18n/messages/groupBanners';
import { router } from 'expo-router';
import Megaphone from 'lucide-react-native/icons/megaphone';
import { memo } from 'react';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';
import { useT } from '@/ui/i18n/t';
import { Banner } from './banners/Banner';
import { LiveBanner } from './banners/LiveBanner';
import { useUnexpired } from './banners/useUnexpired';
import { GroupGovernanceBanner } from './GroupGovernanceBanner';
import {
  type ChatMentionsController,
  NativeImChatMentionBanner,
} from './NativeImChatMentionBanner';
import { type GroupPinController, NativeImGroupPinBanner } from './NativeImGroupPinBanner';
import type { GroupChatInfo } from './useNativeImGroupChatInfo';

interface NativeImGroupChatBannersProps {
  groupId: string;
  governance: ImGroupGovernanceController;
  info: Pick<GroupChatInfo, 'announcement' | 'announcementExpiresAt' | 'liveRoom'>;
  pin: GroupPinController;
  mentions: ChatMentionsController;
}

/** What goes on in a group, told before any message is read. */
export const NativeImGroupChatBanners = memo(function NativeImGroupChatBanners(
  props: NativeImGroupChatBannersProps,
) {
  // The memo compares props by identity, so a controller that is built anew for each render of the
  // chat draws all banners again.
  const { groupId, governance, info, pin, mentions } = props;
  const t = useT();
  // Turns false when the time is over and renders the component again, so the announcement goes
  // without new props.
  const isUnexpired = useUnexpired(info.announcementExpiresAt);
  // Trimming makes a text of mere blanks empty, and an empty one gets no banner, just like an
  // expired or absent one.
  const announcement = isUnexpired ? info.announcement?.trim() : undefined;
  return (
    <>
      <GroupGovernanceBanner groupId={groupId} controller={governance} conversation />
      {info.liveRoom ? <LiveBanner room={info.liveRoom} /> : null}
      {announcement ? (
        <Banner
          icon={Megaphone}
          text={announcement}
          label={`${t('social.groupAnnouncements')}: ${announcement}`}
          onPress={() =>
            router.push({ pathname: '/im/groups/[groupId]/announcements', params: { groupId } })
          }
        />
      ) : null}
      <NativeImGroupPinBanner controller={pin} />
      <NativeImChatMentionBanner controller={mentions} />
    </>
  );
});
