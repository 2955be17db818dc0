/*
 * Chooses how a conversation is pictured by its kind. Private ones are left entirely to
 * `ImAvatar`, which also gets the live and online state. Groups and official ones get their
 * picture or, without one, a tile with an icon; around that goes either the live frame or a box
 * with a corner badge. One icon choice serves both tile and badge, so they always match.
 */
import BadgeCheck from 'lucide-react-native/icons/badge-check';
import Users from 'lucide-react-native/icons/users';
import { memo } from 'react';
import { View } from 'react-native';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { getImAvatarRadius } from './getImAvatarRadius';
import { ImAvatar } from './ImAvatar';
import { ImLiveAvatarFrame } from './ImLiveAvatarFrame';

interface ImConversationAvatarProps {
  kind: 'private' | 'group' | 'official';
  /** The other person of a private conversation. */
  userId?: string;
  uri?: string;
  name: string;
  fallbackAddress?: string;
  size?: number;
  isLive?: boolean;
  /**
   * Has an effect only for private conversations, like `userId` and `fallbackAddress`.
   */
  online?: boolean;
  /** Marks groups at the corner. */
  showIdentityBadge?: boolean;
}

export const ImConversationAvatar = memo(function ImConversationAvatar(
  props: ImConversationAvatarProps,
) {
  const { kind, name, size = 46, isLive = false, showIdentityBadge = true } = props;
  // Returns early: no corner badge is added here, and `ImAvatar` is told of the live state instead
  // of being framed below.
  if (kind === 'private') {
    return (
      <ImAvatar
        userId={props.userId}
        uri={props.uri}
        name={name}
        fallbackAddress={props.fallbackAddress}
        size={size}
        isLive={isLive}
        online={props.online}
      />
    );
  }
  // An official picture is also passed as a `group`. Without a `uri` the tile takes over, since
  // `ImAvatar` would draw the name's letter.
  const avatar = props.uri ? (
    <ImAvatar uri={props.uri} kind="group" name={name} size={size} />
  ) : (
    <GroupTile isOfficial={kind === 'official'} size={size} />
  );
  // The live frame takes the place of the badge, whatever `showIdentityBadge` says; both would sit
  // at the lower edge.
  if (isLive) {
    return (
      <ImLiveAvatarFrame name={name} size={size} borderRadius={getImAvatarRadius(size)}>
        {avatar}
      </ImLiveAvatarFrame>
    );
  }
  // The box has the avatar's exact size, which gives the absolutely placed badge its corner.
  return (
    <View style={{ width: size, height: size }}>
      {avatar}
      {showIdentityBadge ? <IdentityBadge isOfficial={kind === 'official'} /> : null}
    </View>
  );
});

const iconOf = (isOfficial: boolean) => (isOfficial ? BadgeCheck : Users);

/**
 * Everything scales with `size`: at 46 the icon is 46 × 0.48 = 22.08, rounded to 22.
 */
function GroupTile({ isOfficial, size }: { isOfficial: boolean; size: number }) {
  const { primaryBorder, cancelSurface, safetyCardBorder, onGradient } = useBrandTokens();
  const { secondary } = useTextTokens();
  return (
    <View
      style={{
        width: size,
        height: size,
        borderRadius: getImAvatarRadius(size),
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: isOfficial ? primaryBorder : cancelSurface,
        // On a light page the surface alone can hardly be seen.
        borderWidth: isOfficial ? 0 : 1,
        borderColor: safetyCardBorder,
      }}
    >
      <Icon
        as={iconOf(isOfficial)}
        size={Math.round(size * 0.48)}
        color={isOfficial ? onGradient : secondary}
      />
    </View>
  );
}

/**
 * Keeps one size for all avatars and reaches 2 beyond the corner. The border in the page's colour
 * sets it off from the picture and leaves 17 - 2 × 2 = 13 for the icon of 10.
 */
function IdentityBadge({ isOfficial }: { isOfficial: boolean }) {
  const { primaryBorder, pageBg } = useBrandTokens();
  const { secondary } = useTextTokens();
  return (
    <View
      style={{
        position: 'absolute',
        right: -2,
        bottom: -2,
        width: 17,
        height: 17,
        borderRadius: 8.5,
        borderWidth: 2,
        borderColor: pageBg,
        backgroundColor: pageBg,
        alignItems: 'center',
        justifyContent: 'center',
        pointerEvents: 'none',
      }}
    >
      <Icon as={iconOf(isOfficial)} size={10} color={isOfficial ? primaryBorder : secondary} />
    </View>
  );
}
