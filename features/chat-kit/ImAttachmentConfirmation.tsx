/*
 * Asks for confirmation of one picked attachment in a sheet, with preview, details, a quality
 * choice for images and a send button. The attachment prop opens and closes the sheet, while a
 * copy in state feeds its content. Choices and presses go to the caller, who passes back the
 * changed attachment.
 */
import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingTray';
import { useState } from 'react';
import { View } from 'react-native';
import { ATTACHMENT_MAX_BYTES, type ImAttachment } from '@/im/model/attachmentPolicy';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { AttachmentDetails } from './composer/AttachmentDetails';
import { AttachmentPreview } from './composer/AttachmentPreview';
import { ImageQualityChoice } from './composer/ImageQualityChoice';

interface ImAttachmentConfirmationProps {
  /**
   * Null closes the sheet; the last attachment stays drawn inside it.
   */
  attachment: ImAttachment | null;
  busy: boolean;
  onSend: () => void;
  onClose: () => void;
  /**
   * The choice is not kept here: the switch moves only when the caller passes a new attachment
   * object with the changed flag.
   */
  onOriginalChange: (original: boolean) => void;
  error?: string | null;
  limitHint?: string;
}

/** The last look at what was picked, before it goes out. */
export function ImAttachmentConfirmation(props: ImAttachmentConfirmationProps) {
  const { attachment, busy, onSend, onClose, onOriginalChange, error, limitHint } = props;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  // Still seen while the sheet goes away.
  const [shown, setShown] = useState(attachment);
  // Setting state while rendering makes React render again at once with the new attachment. The
  // comparison stops this from looping, and it goes by identity, so an attachment changed in place
  // is not noticed as new.
  if (attachment && attachment !== shown) setShown(attachment);
  if (!shown) return null;

  const { kind, size = 0, original = false } = shown;
  // Only an image sent as the original is measured here. A size equal to the limit passes, and an
  // unknown size counts as 0 and so passes too.
  const isTooLarge = kind === 'image' && original && size > ATTACHMENT_MAX_BYTES.image;
  // The caller's error takes precedence over the size warning. Only the size disables the send
  // button, so after an error the user can try again.
  const warning = error || (isTooLarge ? t('social.mediaImageSizeExceeded') : '');
  return (
    <SheetShell isOpen={attachment !== null} onClose={onClose}>
      <SheetHeader title={t('social.attachmentConfirmTitle')} onClose={onClose} noBorder />
      <View className="gap-[12px] px-[16px] pb-[8px]">
        <AttachmentPreview attachment={shown} />
        <AttachmentDetails attachment={shown} />
        {kind === 'image' ? (
          <ImageQualityChoice original={original} disabled={busy} onChange={onOriginalChange} />
        ) : null}
        {limitHint ? (
          <Text size="sm" className="text-fg-muted">
            {limitHint}
          </Text>
        ) : null}
        {warning ? (
          <Text size="sm" accessibilityRole="alert" style={{ color: errorAccent }}>
            {warning}
          </Text>
        ) : null}
        <AppButton
          text={t(busy ? 'social.mediaPreparing' : 'social.send')}
          loading={busy}
          loadingText={t('social.mediaPreparing')}
          disabled={isTooLarge}
          onPress={onSend}
        />
      </View>
    </SheetShell>
  );
}
