/*
 * Draws a message that is waiting as a bubble on the right with a status line under it. While it
 * is being sent only the status is shown; otherwise buttons to discard it or send it again appear,
 * and the parent acts on them through the two callbacks. It holds no state of its own, so what it
 * shows follows from its props.
 */
import '@/ui/i18n/messages/communityChat';
import '@/ui/i18n/messages/communityDrafts';
import { View } from 'react-native';
import type { CommunityPendingMessage } from '@/im/model/topics/communityMessages';
import { sentCommunityText } from '@/im/model/topics/communityText';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';

interface PendingMessageProps {
  message: CommunityPendingMessage;
  /**
   * This message's own request is running: the buttons are taken away altogether, whereas
   * `disabled` leaves them in place but inactive.
   */
  isSending: boolean;
  /** Another request is under way. */
  disabled: boolean;
  onRetry: () => void;
  onDiscard: () => void;
}

/** The user's message that isn't known to have arrived. Until it is settled, no other one can be sent. */
export function PendingMessage(props: PendingMessageProps) {
  const { message, isSending, disabled, onRetry, onDiscard } = props;
  const t = useT();
  const { primaryBorder } = useBrandTokens();
  const { name } = message.payload.content;
  // The text comes first, then the content's name if that is a string. With neither, this is
  // undefined and the bubble falls back to the attachment label.
  const text = sentCommunityText(message.payload) ?? (typeof name === 'string' ? name : undefined);
  return (
    <View className="items-end gap-[4px] px-[12px] py-[6px]">
      <View
        className="max-w-[80%] rounded-[10px] px-[12px] py-[10px]"
        style={{ backgroundColor: rgbaFromHex(primaryBorder, 0.16) }}
      >
        <Text size="sm" numberOfLines={4}>
          {text ?? t('community.messages.attachment')}
        </Text>
      </View>
      <Text size="xs" accessibilityLiveRegion="polite" className="text-fg-muted">
        {t(isSending ? 'community.messages.sending' : 'community.messages.waiting')}
      </Text>
      {isSending ? null : (
        <View className="flex-row gap-[8px]">
          <AppButton
            variant="ghost"
            size="sm"
            className="w-auto"
            disabled={disabled}
            text={t('community.discard')}
            onPress={onDiscard}
          />
          <AppButton
            variant="ghost"
            size="sm"
            className="w-auto"
            disabled={disabled}
            text={t('community.messages.sendAgain')}
            onPress={onRetry}
          />
        </View>
      )}
    </View>
  );
}
