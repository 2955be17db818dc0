import Check from 'lucide-react-native/icons/check';
import { StyleSheet, View } from 'react-native';
import { formatAddress } from '@/ui/format/formatAddress';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../../messaging-kit/ImAvatar';
import { recordText } from '../../../messaging-kit/recordText';
import type { FollowedUser } from './GroupInvite';
import { followedName, followedPublicUid } from './inviteCandidates';

interface InviteCandidateRowProps {
  user: FollowedUser;
  online: boolean | null;
  isMember: boolean;
  isSelected: boolean;
  disabled: boolean;
  onPress: () => void;
}

export function InviteCandidateRow(props: InviteCandidateRowProps) {
  const { user, online, isMember, isSelected, disabled, onPress } = props;
  const t = useT();
  const name = followedName(user);
  const address = recordText(user, 'address');
  const uid = followedPublicUid(user);
  const label = `${name} ${address || uid}`;
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={isMember ? `${label}，${t('social.groupAlreadyMember')}` : label}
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

function CheckCircle({ isOn }: { isOn: boolean }) {
  const { primaryBorder, safetyCardBorder, onGradient } = useBrandTokens();
  const color = isOn ? primaryBorder : safetyCardBorder;
  return (
    <View
      style={[styles.circle, { borderColor: color, backgroundColor: isOn ? color : 'transparent' }]}
    >
      {isOn ? <Icon as={Check} size={13} color={onGradient} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: {
    width: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
