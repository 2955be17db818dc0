/*
 * Draws one row of the recipient list: the avatar, the name and a line with the UID. A press hands
 * the whole recipient back through onPress; the row keeps no state and leaves what follows to its
 * parent.
 */
import { memo } from 'react';
import { getImPublicUid } from '@/im/model/imQrCode';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { recordText } from '../../messaging-kit/recordText';
import type { Recipient } from './findRecipients';

interface RecipientRowProps {
  recipient: Recipient;
  /**
   * Blocks the press and fades the row to half opacity.
   */
  disabled: boolean;
  onPress: (recipient: Recipient) => void;
}

/**
 * memo skips a render while recipient, disabled and onPress each keep their identity; a new object
 * or closure in any of them renders the row again.
 */
export const RecipientRow = memo(function RecipientRow(props: RecipientRowProps) {
  const { recipient, disabled, onPress } = props;
  const { profile, name } = recipient;
  const publicUid = getImPublicUid(profile);
  return (
    <Pressable
      accessibilityLabel={name}
      disabled={disabled}
      className="min-h-[64px] flex-row items-center gap-[12px] px-[16px] py-[10px] active:opacity-70 disabled:opacity-50"
      onPress={() => onPress(recipient)}
    >
      <ImAvatar
        userId={profile.userId}
        kind="user"
        name={name}
        uri={profile.portraitUri}
        fallbackAddress={recordText(profile, 'address')}
        size={42}
        borderRadius={8}
      />
      <Box className="min-w-0 flex-1">
        <Text numberOfLines={1}>{name}</Text>
        <Text size="sm" numberOfLines={1} className="text-fg-muted">
          {`UID: ${publicUid}`}
        </Text>
      </Box>
    </Pressable>
  );
});
