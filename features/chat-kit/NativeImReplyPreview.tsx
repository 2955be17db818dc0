/*
 * Draws the strip that quotes the message being answered: who wrote it, up to two lines of its
 * text, and a button that gives the answer up. The caller owns the choice of message, and a press
 * on the button only reports back through `onCancel`.
 */
import '@/ui/i18n/messages/messagingComposer';
import { View } from 'react-native';
import { translateAttachmentText } from '@/im/model/attachmentText';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { CloseIconButton } from '@/ui/buttons/CloseIconButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';

interface NativeImReplyPreviewProps {
  /**
   * Undefined while no message is being answered; the strip then takes no room at all.
   */
  message: Pick<NativeImMessage, 'senderUserId' | 'text'> | undefined;
  /** Of whoever wrote it. */
  name: string;
  onCancel: () => void;
}

/** Stands above the field while the user answers a message. */
export function NativeImReplyPreview({ message, name, onCancel }: NativeImReplyPreviewProps) {
  const t = useT();
  const { primaryBorder, actionSurface } = useBrandTokens();
  // This has to stay below the hooks, since React needs the same hooks in the same order at each
  // render.
  if (!message) return null;
  // The 48 px on the right keep long text from running under the close button. With an empty name,
  // the sender's id stands in for it.
  return (
    <View
      className="py-[8px] pl-[12px] pr-[48px]"
      style={{ backgroundColor: actionSurface, borderLeftWidth: 3, borderLeftColor: primaryBorder }}
    >
      <Text size="sm" bold numberOfLines={1} style={{ color: primaryBorder }}>
        {t('social.messageReplyingTo', { name: name || message.senderUserId })}
      </Text>
      <Text size="sm" numberOfLines={2} className="text-fg-secondary">
        {translateAttachmentText(message.text, t)}
      </Text>
      <CloseIconButton
        accessibilityLabel={t('social.messageCancelReply')}
        className="right-[10px] top-[8px]"
        onPress={onCancel}
      />
    </View>
  );
}
