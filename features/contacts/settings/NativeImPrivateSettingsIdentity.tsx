/*
 * Draws the card at the top of the chat settings: avatar, name, presence, a uid to copy and the
 * follow button. It keeps no state and gets everything from the page; presses go back through
 * `onFollow` and `onCopyUid`. Missing data has a form of its own, so the card can be drawn before
 * profile and relationship are there.
 */
import Copy from 'lucide-react-native/icons/copy';
import UserCheck from 'lucide-react-native/icons/user-check';
import UserPlus from 'lucide-react-native/icons/user-plus';
import type { ImSocialRelationship } from '@/im/model/privateQuota';
import type { NativeImProfile } from '@/im/requests/nativeImProfile';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { recordText } from '../../messaging-kit/recordText';

interface NativeImPrivateSettingsIdentityProps {
  /**
   * Stands in for the avatar's user id as long as there is no profile.
   */
  userId: string;
  name: string;
  profile: NativeImProfile | undefined;
  /**
   * May be empty: a dash is shown then, the copy icon is left out and the press is disabled.
   */
  publicUid: string;
  relationship: ImSocialRelationship | undefined;
  /** Undefined where nobody knows. */
  online: boolean | undefined;
  isSelf: boolean;
  /**
   * The one thing that locks the follow button. An unknown relationship alone turns the label into
   * a dash but doesn't lock it, so the caller has to.
   */
  isFollowLocked: boolean;
  onFollow: () => void;
  onCopyUid: () => void;
}

/** With whom the chat is, and whether the user follows them. */
export function NativeImPrivateSettingsIdentity(props: NativeImPrivateSettingsIdentityProps) {
  const { name, profile, publicUid, relationship, online } = props;
  const t = useT();
  const uidLabel = t('imProfile.socialUid');
  // Unknown counts as not following, which also selects the icon for adding somebody.
  const isFollowing = relationship?.following === true;
  const followLabel = t(isFollowing ? 'social.chatSettingsFollowing' : 'social.followAction');
  // Unknown presence and a missing friendship give empty strings, which the filter removes before
  // the rest is joined with " · ". An online friend gets two parts and one dot, a friend of
  // unknown presence one part without a dot, and if both are missing the line isn't drawn at all.
  const status = [
    online === undefined ? '' : t(online ? 'social.online' : 'social.presenceOffline'),
    relationship?.friend ? t('social.chatSettingsFriends') : '',
  ].filter(Boolean);
  return (
    <Box className="gap-[12px] rounded-[16px] bg-brand-action-surface p-[14px]">
      <Box className="flex-row items-center gap-[14px]">
        <ImAvatar
          userId={profile?.userId ?? props.userId}
          kind="user"
          name={name}
          uri={profile?.portraitUri}
          fallbackAddress={recordText(profile, 'address')}
          frameKey={profile?.selectedAvatarFrame}
          online={online}
          size={64}
        />
        <Box className="min-w-0 flex-1">
          <Text size="lg" bold numberOfLines={1}>
            {name}
          </Text>
          {status.length > 0 ? (
            <Text size="sm" className="text-fg-secondary">
              {status.join(' · ')}
            </Text>
          ) : null}
          <Pressable
            accessibilityLabel={`${t('common.copy')} ${uidLabel}`}
            disabled={!publicUid}
            className="min-h-[44px] flex-row items-center gap-[6px] active:opacity-60"
            onPress={props.onCopyUid}
          >
            <Text size="sm" className="shrink text-fg-muted">
              {`${uidLabel}: ${publicUid || '—'}`}
            </Text>
            {publicUid ? <Icon as={Copy} size={13} className="text-fg-muted" /> : null}
          </Pressable>
        </Box>
      </Box>
      {props.isSelf ? null : (
        <AppButton
          variant="outline"
          size="sm"
          text={relationship ? followLabel : '—'}
          leadingIcon={
            <Icon
              as={isFollowing ? UserCheck : UserPlus}
              size={16}
              className="text-brand-cancel-text"
            />
          }
          disabled={props.isFollowLocked}
          onPress={props.onFollow}
        />
      )}
    </Box>
  );
}
