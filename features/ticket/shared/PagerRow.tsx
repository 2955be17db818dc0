/*
 * Shows the current page number between two arrow buttons and reports the wanted page through
 * onPage. The page itself lives with the caller, who has to pass the new one back in.
 */
import '@/ui/i18n/messages/ticketTrade';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface PagerRowProps {
  page: number;
  /** Null or absent on the last page. */
  nextPage?: number | null;
  /**
   * Blocks both buttons, so a second tap can't ask for another page before the current one has
   * arrived.
   */
  isFetching: boolean;
  /** The page couldn't be read, so nobody knows whether another one follows. */
  isError?: boolean;
  onPage: (page: number) => void;
}

/** Leafs through a list; a list of one page needs none. */
export function PagerRow({ page, nextPage, isFetching, isError = false, onPage }: PagerRowProps) {
  const t = useT();
  // On page 1 a missing nextPage hides the row, also while the first read is under way. On page 3
  // the row stays even after a failed read: forward is blocked, but page 2 can still be reached.
  if (page === 1 && !nextPage) return null;
  return (
    <Box className="flex-row items-center justify-center gap-[16px]">
      <PageButton
        icon={ChevronLeft}
        label={t('ticketTrade.previous')}
        disabled={page === 1 || isFetching}
        onPress={() => onPage(page - 1)}
      />
      <Text size="sm" className="text-fg-secondary">
        {t('ticketTrade.page', { page })}
      </Text>
      <PageButton
        icon={ChevronRight}
        label={t('ticketTrade.next')}
        disabled={!nextPage || isFetching || isError}
        onPress={() => onPage(nextPage ?? page)}
      />
    </Box>
  );
}

interface PageButtonProps {
  icon: IconGlyph;
  label: string;
  disabled: boolean;
  onPress: () => void;
}

/**
 * A disabled button is dimmed but keeps its place, so the page number doesn't jump between pages.
 */
function PageButton({ icon, label, disabled, onPress }: PageButtonProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      className="h-[44px] w-[44px] items-center justify-center active:opacity-80"
      style={{ opacity: disabled ? 0.4 : 1 }}
    >
      <Icon as={icon} size="lg" className="text-fg-primary" />
    </Pressable>
  );
}
