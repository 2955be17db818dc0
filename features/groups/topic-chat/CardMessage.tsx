/*
 * Draws one chat message as a card, with the sender, the time and a button for actions in its
 * head, and the text and its translation below. It keeps no state: presses go to the handlers it
 * is given, together with the message. The user’s own messages differ only in the colour of the
 * card. A deleted message has no button in its head.
 */
import '@/ui/i18n/messages/communityChat';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import { View } from 'react-native';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { MessageBody } from './MessageBody';
import { MessageTranslation } from './MessageTranslation';
import type { MessageRowProps } from './messageRowTypes';
import { clockLabel } from './messageTimes';

/** A card of its own, with its sender in its head. */
export function CardMessage(props: MessageRowProps) {
  // Being disabled stops the card, the name and the button alike. The name also needs profiles to
  // be available before it can be pressed.
  const { message, isOwn, senderName, disabled, actions } = props;
  const t = useT();
  // Needed for the time in the head, which is written for the language in use.
  const language = useLanguage();
  const { actionSurface, primaryBorder } = useBrandTokens();
  const { secondary } = useTextTokens();
  // One handler for the button, a long press on the card and a long press on the body, so all
  // three open the actions of the same message.
  const openActions = () => actions.openActions(message);
  return (
    <Pressable
      accessibilityRole="text"
      disabled={disabled}
      className="mb-[10px] gap-[6px] rounded-[14px] px-[14px] py-[10px]"
      style={{ backgroundColor: isOwn ? rgbaFromHex(primaryBorder, 0.16) : actionSurface }}
      onLongPress={openActions}
    >
      <View className="flex-row items-center gap-[8px]">
        <Pressable
          disabled={disabled || !props.hasProfiles}
          className="min-w-0 flex-1"
          onPress={() => actions.openProfile(message)}
        >
          <Text bold numberOfLines={1}>
            {senderName}
          </Text>
        </Pressable>
        <Text size="xs" className="text-fg-muted">
          {clockLabel(message.sentAt, language)}
        </Text>
        {message.deleted === true ? null : (
          <Pressable
            accessibilityLabel={t('community.messages.actions')}
            disabled={disabled}
            hitSlop={10}
            className="active:opacity-70"
            onPress={openActions}
          >
            <Icon as={Ellipsis} size={20} color={secondary} />
          </Pressable>
        )}
      </View>
      <MessageBody selectable message={message} onLongPress={openActions} />
      <MessageTranslation {...props} />
    </Pressable>
  );
}
