/*
 * Offers two ways to reach support, a contact page and a ticket page, whose addresses are fetched
 * when the sheet opens. useSupportOptions holds the addresses, the loading flag and one error key;
 * the sheet also writes to that key when an address can't be opened, so a later error replaces an
 * earlier one. Opening an address successfully closes the sheet.
 */
import '@/ui/i18n/messages/contactFaq';
import ExternalLink from 'lucide-react-native/icons/external-link';
import Headset from 'lucide-react-native/icons/headset';
import Ticket from 'lucide-react-native/icons/ticket';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { captureError } from '@/api/log/captureError';
import {
  getMessagingSupportOptions,
  type MessagingSupportOptions,
} from '@/im/requests/supportOptions';
import { openAddress } from '@/platform/open-address/openAddress';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { SettingsSection } from '@/ui/page/SettingsSection';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';

interface NativeImSupportSheetProps {
  isOpen: boolean;
  onClose: () => void;
}

/**
 * Held until a first load succeeds; a failed load leaves the options as they were.
 */
const NONE: MessagingSupportOptions = { contactUrl: '', ticketUrl: '' };

/** Where people help people. */
export function NativeImSupportSheet({ isOpen, onClose }: NativeImSupportSheetProps) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { options, isLoading, errorKey, setErrorKey } = useSupportOptions(isOpen);
  // Handles its own failures, so the rows can call it without awaiting it. The sheet closes only
  // once openAddress has resolved; if it rejects, the sheet stays open to show why.
  const open = async (url: string) => {
    if (url === '') return setErrorKey('imProfile.supportNotConfigured');
    try {
      await openAddress(url);
      onClose();
    } catch {
      setErrorKey('imProfile.supportOpenFailed');
    }
  };
  const trailing = <Icon as={ExternalLink} size={16} className="text-fg-muted" />;
  return (
    <SheetShell isOpen={isOpen} onClose={onClose}>
      <SheetHeader title={t('imProfile.supportTitle')} onClose={onClose} />
      <View className="gap-[12px] p-[16px]">
        {isLoading ? (
          <Spinner />
        ) : (
          <SettingsSection
            rows={[
              {
                key: 'contact',
                icon: Headset,
                title: t('imProfile.contactSupport'),
                trailing,
                onPress: () => void open(options.contactUrl),
              },
              {
                key: 'ticket',
                icon: Ticket,
                title: t('imProfile.submitTicket'),
                trailing,
                onPress: () => void open(options.ticketUrl),
              },
            ]}
          />
        )}
        {errorKey ? (
          <Text size="sm" accessibilityRole="alert" style={{ color: errorAccent }}>
            {t(errorKey)}
          </Text>
        ) : null}
      </View>
    </SheetShell>
  );
}

/** Read anew each time the sheet opens; until then those of before hold. */
function useSupportOptions(isOpen: boolean) {
  const [options, setOptions] = useState(NONE);
  const [isLoading, setLoading] = useState(false);
  const [errorKey, setErrorKey] = useState<MessageKey | null>(null);
  useEffect(() => {
    if (!isOpen) return;
    // Belongs to this one opening. Without it, an answer that arrives after the sheet was closed
    // and opened again could end the new load's spinner or show an outdated error.
    let isWanted = true;
    const show = (run: () => void) => isWanted && run();
    setLoading(true);
    // Clears what the last opening left behind, whether from loading or from opening an address.
    setErrorKey(null);
    getMessagingSupportOptions()
      .then(
        (found) => show(() => setOptions(found)),
        (error: unknown) => {
          // Outside show, so that a failure is logged even if the sheet has been closed meanwhile.
          captureError(error, { operation: 'native_im_support_options' });
          show(() => setErrorKey('imProfile.supportLoadFailed'));
        },
      )
      .finally(() => show(() => setLoading(false)));
    return () => {
      isWanted = false;
    };
  }, [isOpen]);
  return { options, isLoading, errorKey, setErrorKey };
}
