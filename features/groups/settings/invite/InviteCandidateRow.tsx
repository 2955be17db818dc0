/*
 * Draws one contact as a checkbox row with avatar, name and a second line that identifies the
 * person. It keeps no state: the parent says who is a member, who is selected and whether the row
 * can be pressed. Membership outranks selection, so a member's row is disabled, reads as unchecked
 * and shows a text where others have the check circle.
 */
import { View } from 'react-native';
import { getImPublicUid } from '@/im/model/imQrCode';
import { personName } from '@/im/model/personName';
import { formatAddress } from '@/ui/format/formatAddress';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../../messaging-kit/ImAvatar';
import { recordText } from '../../../messaging-kit/recordText';
import { CheckCircle } from '../../members/CheckCircle';
import type { FollowedUser } from './GroupInvite';

interface InviteCandidateRowProps {
  user: FollowedUser;
  /**
   * Null is passed to the avatar as undefined, which leaves its `online` prop unset.
   */
  online: boolean | null;
  isMember: boolean;
  isSelected: boolean;
  /**
   * Comes on top of `isMember`, which disables the row by itself.
   */
  disabled: boolean;
  onPress: () => void;
}

export function InviteCandidateRow(props: InviteCandidateRowProps) {
  const { user, online, isMember, isSelected, disabled, onPress } = props;
  const t = useT();
  const name = personName(user);
  // May be empty. The spoken label and the second line then both fall back to the UID.
  const address = recordText(user, 'address');
  const uid = getImPublicUid(user);
  const label = `${name} ${address || uid}`;
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={isMember ? `${label}, ${t('social.groupAlreadyMember')}` : label}
      aria-checked={isSelected && !isMember}
      disabled={disabled || isMember}
      className="min-h-[56px] flex-row items-center gap-[12px] active:opacity-70 disabled:opacity-50"
      onPress={onPress}
    >
      <ImAvatar
        userId={user.userId}
        name={name}
        uri={recordText(user, 'portraitUri') || undefined}
        fallbackAddress={address || undefined}
        online={online ?? undefined}
        size={40}
      />
      <View className="min-w-0 flex-1">
        <Text numberOfLines={1} className="text-fg-primary">
          {name}
        </Text>
        <Text size="xs" numberOfLines={1} className="text-fg-muted">
          {formatAddress(address) || `UID: ${uid}`}
        </Text>
      </View>
      {isMember ? (
        <Text size="xs" className="text-fg-muted">
          {t('social.groupAlreadyMember')}
        </Text>
      ) : (
        <CheckCircle isOn={isSelected} />
      )}
    </Pressable>
  );
}
