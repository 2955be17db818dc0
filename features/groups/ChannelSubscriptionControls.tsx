/*
 * Joins the controller that changes a channel subscription to the fields that show it.
 */
import type { CommunitySubscription } from '@/im/model/topics/communityRecords';
import { ChannelSubscriptionFields } from './community-kit/ChannelSubscriptionFields';
import { useChannelSubscriptionController } from './community-kit/useChannelSubscriptionController';

interface ChannelSubscriptionControlsProps {
  channelId: string;
  subscription: CommunitySubscription;
  onChange: (subscription: CommunitySubscription) => void;
}

/** How the user follows a community's channel. */
export function ChannelSubscriptionControls(props: ChannelSubscriptionControlsProps) {
  // No copy of the subscription is kept here: the caller has to store what onChange hands over and
  // pass it back in, or the fields go on receiving the old one.
  const { channelId, subscription, onChange } = props;
  const controller = useChannelSubscriptionController({ channelId, onChange });
  return <ChannelSubscriptionFields subscription={subscription} controller={controller} />;
}
