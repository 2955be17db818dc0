/*
 * Shows a topic's portrait if its profile has one, else the icon for the topic, else nothing.
 */
import { memo } from 'react';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { ImAvatar } from '../messaging-kit/ImAvatar';
import { type GroupTopicLook, groupTopicIcon } from './groupTopics';

interface GroupTopicAvatarProps {
  topic: GroupTopicLook;
  size?: number;
}

/**
 * Limits the fallback icon but not the portrait: at the default size of 32 the icon is drawn at
 * 20, while a size of 16 stays 16.
 */
const MAX_ICON = 20;

export const GroupTopicAvatar = memo(function GroupTopicAvatar(props: GroupTopicAvatarProps) {
  const { topic, size = 32 } = props;
  const { secondary } = useTextTokens();
  const uri = topic.profile?.portraitUri;
  if (uri) return <ImAvatar kind="group" uri={uri} name={topic.title} size={size} />;
  const icon = groupTopicIcon(topic);
  return icon ? <Icon as={icon} size={Math.min(size, MAX_ICON)} color={secondary} /> : null;
});
