import { memo } from 'react';
import { useShopAppearance } from '@/im/session/money/useShopAppearance';
import { useImCapabilities } from '@/im/session/useImCapabilities';
import { type ImAvatarLook, ImAvatarViewContent } from './avatar/ImAvatarViewContent';

interface ImAvatarProps extends ImAvatarLook {
  /** Whose items of the shop it wears. */
  userId?: string;
}

/** Somebody's picture, with what they wear. */
export const ImAvatar = memo(function ImAvatar({ userId, ...look }: ImAvatarProps) {
  return userId || look.frameKey ? (
    <DressedAvatar userId={userId} {...look} />
  ) : (
    <ImAvatarViewContent {...look} />
  );
});

function DressedAvatar({ userId, ...look }: ImAvatarProps) {
  const appearance = useShopAppearance(userId);
  const { shopAppearance } = useImCapabilities();
  return (
    <ImAvatarViewContent {...look} appearance={appearance} shopAppearanceEnabled={shopAppearance} />
  );
}

/** Without a look at what the user wears of the shop. */
export const ImAvatarView = memo(function ImAvatarView(look: ImAvatarLook) {
  const { shopAppearance } = useImCapabilities();
  return <ImAvatarViewContent {...look} shopAppearanceEnabled={shopAppearance} />;
});
