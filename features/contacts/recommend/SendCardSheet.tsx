/*
 * Shows the recipient's name, a preview of the card and the last error, with a button to send. The
 * parent controls it: a recipient opens the sheet, null closes it, and presses are only reported.
 * While busy, requests to close are dropped and the button is disabled, so a send under way is
 * neither hidden nor repeated.
 */
import type { ContactCard } from '@/im/model/cards/contactCard';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { NativeImContactCard } from '../../chat-kit/NativeImContactCard';
import type { Recipient } from './findRecipients';

interface SendCardSheetProps {
  /** Closed without one. */
  recipient: Recipient | null;
  /**
   * When undefined, the preview is left out.
   */
  card: ContactCard | undefined;
  busy: boolean;
  error: string | null;
  onClose: () => void;
  onSend: (recipient: Recipient) => void;
}

/** Asks before the card goes out. */
export function SendCardSheet(props: SendCardSheetProps) {
  const { recipient, card, busy, error, onSend } = props;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  // Shared by the shell and the header, so both ways of closing obey busy.
  const close = () => {
    if (!busy) props.onClose();
  };
  // The content checks recipient itself because children are evaluated even when isOpen is false,
  // and recipient.name would throw on null.
  return (
    <SheetShell isOpen={recipient !== null} onClose={close}>
      <SheetHeader title={t('social.contactSendConfirm')} onClose={close} noBorder />
      {recipient ? (
        <Box className="gap-[12px] px-[16px] pb-[8px]">
          <Text className="text-fg-secondary">
            {t('social.contactSendTo', { name: recipient.name })}
          </Text>
          {card ? (
            <Box className="rounded-[12px] bg-brand-action-surface p-[12px]">
              <NativeImContactCard card={card} wide />
            </Box>
          ) : null}
          {error ? (
            <Text size="sm" accessibilityLiveRegion="polite" style={{ color: errorAccent }}>
              {error}
            </Text>
          ) : null}
          <AppButton
            text={t('social.send')}
            loading={busy}
            disabled={busy}
            onPress={() => onSend(recipient)}
          />
        </Box>
      ) : null}
    </SheetShell>
  );
}
