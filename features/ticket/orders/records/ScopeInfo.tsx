/*
 * Shows a link that opens a dialog with the hint for the given tab. The tab completes the
 * translation key, so 'current' reads 'ticketRecords.currentHint', and a further tab would need a
 * hint of its own.
 */
import Info from 'lucide-react-native/icons/info';
import { useState } from 'react';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';

/** Explains which orders a tab shows. */
export function ScopeInfo({ tab }: { tab: 'current' | 'history' }) {
  const t = useT();
  const theme = useTicketMarketTheme();
  // Kept here rather than by the parent, so the dialog starts closed on each mount; if the tab
  // changes while it is open, only the hint changes.
  const [isOpen, setOpen] = useState(false);
  // Serves both dismissing and confirming, since the dialog only informs.
  const close = () => setOpen(false);
  return (
    <>
      <Pressable
        accessibilityRole="link"
        onPress={() => setOpen(true)}
        className="min-h-[44px] flex-row items-center gap-[4px] self-center px-[8px] active:opacity-70"
      >
        <Icon as={Info} size="xs" color={theme.secondary} />
        <Text className="text-[12px] leading-[17px]" style={{ color: theme.secondary }}>
          {t('ticketRecords.scopeInfo')}
        </Text>
      </Pressable>
      <ConfirmModal
        title={t('ticketRecords.scopeInfo')}
        confirmText={t('ticketRecords.done')}
        isOpen={isOpen}
        onClose={close}
        onConfirm={close}
      >
        <Text className="text-[14px] leading-[21px]">{t(`ticketRecords.${tab}Hint`)}</Text>
      </ConfirmModal>
    </>
  );
}
