/*
 * Shows why a Pi address is held back, with a button to check again and, when the address is
 * inactive, one that opens the guide. The status picks the texts from a table and decides on the
 * guide button, while refreshing only affects the refresh button. Both come from the parent, as do
 * the handlers, so the card itself starts no check.
 */
import '@/ui/i18n/messages/receive';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { WarningCard } from '@/ui/cards/WarningCard';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { PiActivationStatus } from './usePiActivation';

/**
 * A full Record, so a new status won't compile until it has both texts. They are kept as keys and
 * translated on render, which lets them follow the language.
 */
const TEXTS: Readonly<Record<PiActivationStatus, { title: MessageKey; description: MessageKey }>> =
  {
    checking: {
      title: 'wallet.piActivationCheckingTitle',
      description: 'wallet.piActivationCheckingDescription',
    },
    error: {
      title: 'wallet.piActivationCheckFailedTitle',
      description: 'wallet.piActivationCheckFailedDescription',
    },
    inactive: {
      title: 'wallet.piMainnetInactiveTitle',
      description: 'wallet.piMainnetInactiveDescription',
    },
  };

interface PiWalletActivationCardProps {
  status: PiActivationStatus;
  /**
   * Separate from status, so the card can keep the texts of the last result while a new check
   * runs. It swaps the refresh icon for a spinner and disables the button, which stops a second
   * press from starting another check.
   */
  refreshing: boolean;
  /**
   * Can be reached only while the status is inactive; during a check or after a failed one there
   * is no guide button.
   */
  onOpenGuide: () => void;
  /**
   * Offered in every status. Its button has an automatic left margin, which keeps it at the right
   * edge even when the guide button is absent.
   */
  onRefresh: () => void;
}

/** Stands where a Pi address can't be used yet. */
export function PiWalletActivationCard(props: PiWalletActivationCardProps) {
  const { status, refreshing, onOpenGuide, onRefresh } = props;
  const t = useT();
  const { title, description } = TEXTS[status];
  return (
    <WarningCard className="gap-[10px]">
      <Box className="flex-row gap-[10px]">
        <Icon as={TriangleAlert} size={20} className="text-brand-warning-accent" />
        <Box className="flex-1 gap-[4px]">
          <Text className="font-semibold text-fg-primary">{t(title)}</Text>
          <Text className="text-sm text-fg-secondary">{t(description)}</Text>
        </Box>
      </Box>
      <Box className="flex-row items-center justify-between gap-[12px]">
        {status === 'inactive' ? (
          <Pressable
            onPress={onOpenGuide}
            className="min-h-[44px] justify-center active:opacity-70"
          >
            <Text className="text-sm font-semibold text-brand-accent">
              {t('wallet.piActivationGuideAction')}
            </Text>
          </Pressable>
        ) : null}
        <Pressable
          accessibilityLabel={t('wallet.piActivationRefresh')}
          aria-busy={refreshing}
          disabled={refreshing}
          onPress={onRefresh}
          className="ml-auto min-h-[44px] flex-row items-center gap-[6px] active:opacity-70"
        >
          {refreshing ? (
            <Spinner size="small" />
          ) : (
            <Icon as={RefreshCw} size={16} className="text-brand-accent" />
          )}
          <Text className="text-sm font-semibold text-brand-accent">
            {t('wallet.piActivationRefresh')}
          </Text>
        </Pressable>
      </Box>
    </WarningCard>
  );
}
