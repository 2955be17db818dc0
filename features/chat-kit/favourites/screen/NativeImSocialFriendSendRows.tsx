/*
 * Lists friends as rows that can be pressed, or a short text when there are none. A press hands
 * the whole record back through onSend; sending, and setting disabled while it runs, are the
 * caller's part.
 */
import '@/ui/i18n/messages/favoriteFolders';
import Send from 'lucide-react-native/icons/send';
import User from 'lucide-react-native/icons/user';
import { personName } from '@/im/model/personName';
import type { ImRecord } from '@/im/requests/answers';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { recordText } from '../../../messaging-kit/recordText';

interface NativeImSocialFriendSendRowsProps {
  friends: readonly ImRecord[];
  disabled: boolean;
  onSend: (friend: ImRecord) => void;
}

/** To whom something can be sent. */
export function NativeImSocialFriendSendRows(props: NativeImSocialFriendSendRowsProps) {
  const { friends, disabled, onSend } = props;
  const t = useT();
  // An empty list gets a sentence of its own, as mapping it would draw nothing at all.
  if (friends.length === 0) {
    return (
      <Text className="text-fg-muted" style={{ fontSize: 11 }}>
        {t('social.noMutualRecipients')}
      </Text>
    );
  }
  // The rows come back as a bare array, so the spacing between them is up to the parent. The
  // userId is the key and has to differ from friend to friend.
  return friends.map((friend) => (
    <Pressable
      key={recordText(friend, 'userId')}
      disabled={disabled}
      className="min-h-[44px] flex-row items-center gap-[8px] rounded-[12px] border-hairline border-brand-safety-card-border px-[12px] active:opacity-70 disabled:opacity-50"
      onPress={() => onSend(friend)}
    >
      <Icon as={User} size={16} className="text-fg-secondary" />
      <Text numberOfLines={1} className="min-w-0 flex-1">
        {personName(friend)}
      </Text>
      <Icon as={Send} size={16} className="text-brand-accent" />
    </Pressable>
  ));
}
