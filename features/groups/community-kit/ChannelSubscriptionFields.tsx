/*
 * Renders the controls of one channel subscription: a pin button where allowed, a follow button
 * and a choice of notifications. Each control sends just the field it changes to the controller's
 * update. The values shown come from the subscription prop, so they change when the parent passes
 * a new one. One busy flag holds back all the controls while an update runs.
 */
import '@/ui/i18n/messages/communityKit';
import '@/ui/i18n/messages/messagingHome';
import {
  COMMUNITY_NOTIFICATIONS,
  type CommunitySubscription,
} from '@/im/model/topics/communityRecords';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { CommunityChoice } from '../CommunityChoice';
import { CommunityError } from '../CommunityError';
import type { ChannelSubscriptionController } from './useChannelSubscriptionController';

interface ChannelSubscriptionFieldsProps {
  subscription: CommunitySubscription;
  controller: ChannelSubscriptionController;
  /**
   * This alone doesn't show the pin button: subscription.pinned has to be defined too, as true or
   * false.
   */
  allowPin?: boolean;
}

/** How the user follows a channel. It shows what the service has saved, and nothing ahead of that. */
export function ChannelSubscriptionFields(props: ChannelSubscriptionFieldsProps) {
  const { subscription, controller, allowPin = false } = props;
  const { following, pinned, notifications } = subscription;
  // The handlers drop the promise of update with void, so the error to show is read from the
  // controller.
  const { busy, error, update } = controller;
  const t = useT();
  return (
    <>
      {allowPin && pinned !== undefined ? (
        <AppButton
          variant="outline"
          text={t(pinned ? 'social.conversationUnpinAction' : 'groupTopics.pinForMe')}
          loading={busy}
          onPress={() => void update({ pinned: !pinned })}
        />
      ) : null}
      <AppButton
        variant="outline"
        text={t(following ? 'community.unfollow' : 'community.follow')}
        loading={busy}
        onPress={() => void update({ following: !following })}
      />
      <CommunityChoice
        label={t('community.notifications')}
        value={notifications}
        choices={COMMUNITY_NOTIFICATIONS.map((value) => ({
          value,
          label: t(`community.notification.${value}`),
        }))}
        disabled={busy}
        onChange={(choice) => void update({ notifications: choice })}
      />
      <CommunityError error={error} />
    </>
  );
}
