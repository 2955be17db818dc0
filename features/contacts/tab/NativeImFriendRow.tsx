import '@/ui/i18n/messages/contactLists';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { getImPublicUid } from '@/im/model/imQrCode';
import type { ImRecord } from '@/im/requests/answers';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { recordText } from '../../messaging-kit/recordText';

interface NativeImFriendRowProps {
  friend: ImRecord;
  name: string;
  /** Null where nobody knows. */
  online: boolean | null;
  first: boolean;
  last: boolean;
  onPress: (friend: ImRecord) => void;
}

/** The rows of a list read as one card. */
export const NativeImFriendRow = memo(function NativeImFriendRow(props: NativeImFriendRowProps) {
  const { friend, name, online, first, last, onPress } = props;
  const t = useT();
  const { sheetBorder } = useBrandTokens();
  return (
    <Pressable
      accessibilityLabel={t('social.contactsUpgradeViewProfile', { name })}
      className="mx-[16px] min-h-[72px] flex-row items-center gap-[12px] bg-brand-action-surface px-[14px] py-[10px] active:opacity-70"
      style={[first && styles.first, last && styles.last]}
      onPress={() => onPress(friend)}
    >
      <ImAvatar
        userId={recordText(friend, 'userId')}
        name={name}
        uri={recordText(friend, 'portraitUri')}
        fallbackAddress={recordText(friend, 'address')}
        frameKey={recordText(friend, 'selectedAvatarFrame')}
        online={online ?? undefined}
        size={44}
      />
      <View className="min-w-0 flex-1">
        <Text numberOfLines={1} className="font-medium">
          {name}
        </Text>
        <Text size="sm" numberOfLines={1} className="text-fg-muted">
          {getImPublicUid(friend)}
        </Text>
      </View>
      {last ? null : <View style={[styles.divider, { backgroundColor: sheetBorder }]} />}
    </Pressable>
  );
});

const RADIUS = 16;

const styles = StyleSheet.create({
  first: { borderTopLeftRadius: RADIUS, borderTopRightRadius: RADIUS },
  last: { borderBottomLeftRadius: RADIUS, borderBottomRightRadius: RADIUS },
  divider: {
    position: 'absolute',
    left: 70,
    right: 0,
    bottom: 0,
    height: StyleSheet.hairlineWidth,
  },
});
