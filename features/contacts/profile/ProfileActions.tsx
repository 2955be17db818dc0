/*
 * Shows the chat button and, once the relationship is known, a button to follow or unfollow. Both
 * directions end in the same onFollow callback, but unfollowing passes through a confirmation
 * first.
 */
import type { ImSocialRelationship } from '@/im/model/privateQuota';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { useNativeImConfirmation } from '../../messaging-kit/useNativeImConfirmation';

interface ProfileActionsProps {
  name: string;
  /** Undefined while nobody knows, or where the user may not know it. */
  relationship: ImSocialRelationship | undefined;
  disabled: boolean;
  onFollow: () => void;
  onChat: () => void;
}

export function ProfileActions(props: ProfileActionsProps) {
  const { name, relationship, disabled, onFollow, onChat } = props;
  const t = useT();
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  // An undefined relationship also gives false here, but then the follow button is not drawn at
  // all.
  const isFollowing = relationship?.following === true;
  const askToUnfollow = () =>
    showNativeImConfirmation({
      title: t('social.unfollowTitle', { name }),
      message: t('social.unfollowConfirm'),
      cancelLabel: t('common.cancel'),
      confirmLabel: t('social.confirmUnfollow'),
      onConfirm: onFollow,
    });
  // A blocked person's follow button stays visible but disabled, while chat takes no notice of
  // disabled or blocked. The dialog element must stay in the tree for the confirmation to appear.
  return (
    <Box className="mt-[4px] gap-[12px]">
      <AppButton text={t('social.contactsUpgradeChat')} onPress={onChat} />
      {relationship ? (
        <AppButton
          variant="outline"
          text={t(isFollowing ? 'social.chatSettingsFollowing' : 'social.followAction')}
          disabled={disabled || relationship.blocked}
          onPress={isFollowing ? askToUnfollow : onFollow}
        />
      ) : null}
      {confirmationDialog}
    </Box>
  );
}
