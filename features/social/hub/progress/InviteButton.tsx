/*
 * Shows the invitation code on a button and opens the share sheet with a message that contains it.
 * Without a code the button is dimmed, can't be pressed and says that there is none.
 */
import '@/ui/i18n/messages/socialGathering';
import Share from 'lucide-react-native/icons/share-2';
import { View } from 'react-native';
import { captureError } from '@/api/log/captureError';
import { share } from '@/platform/share/share';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { socialGatheringStyles as styles } from './socialGatheringStyles';

/** Gives the user's invitation code to others; an empty one can't be given. */
export function InviteButton({ code }: { code: string }) {
  const t = useT();
  const { onGradient, gradientTo } = useBrandTokens();
  // One test decides both the press and the look, so a dimmed button is also an inactive one.
  const disabled = code === '';
  // A rejected share is logged here and goes no further, which is why the press handler can drop
  // the promise. The user is shown no message about it.
  const invite = () =>
    share({ message: t('social.gatheringShareMessage', { code }) }).catch((error: unknown) =>
      captureError(error, { operation: 'native_im_share_invitation' }),
    );
  return (
    <Pressable
      disabled={disabled}
      className="active:opacity-70"
      style={[styles.invite, { backgroundColor: gradientTo, opacity: disabled ? 0.5 : 1 }]}
      onPress={() => void invite()}
    >
      <View className="min-w-0 flex-1">
        <Text style={[styles.name, { color: onGradient }]}>
          {t('social.gatheringInviteAction')}
        </Text>
        <Text style={[styles.small, { color: onGradient }]}>
          {code || t('social.gatheringNoInviteCode')}
        </Text>
      </View>
      <Icon as={Share} size={18} color={onGradient} />
    </Pressable>
  );
}
