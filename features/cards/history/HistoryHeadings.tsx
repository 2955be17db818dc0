/*
 * Draws the headings of the order history: a title with a count of reserved cards, and two levels
 * of tabs. The group that is shown lives in the `history` state passed in, and the tabs only read
 * and select it. The upper level merges the 'reserved' and 'closed' groups into one tab, and the
 * lower level, shown only while that tab is selected, tells them apart.
 */
import { useState } from 'react';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';
import { UCardSectionTitle } from '../kit/UCardSectionTitle';
import type { UCardOrderHistoryState } from './useUCardOrderHistory';

export function CardsHeading({ reserved = 0 }: { reserved?: number }) {
  const t = useT();
  const language = useLanguage();
  // Zero adds nothing to the title, while 3 appends " · 3" in the digits of the user's language.
  const count = reserved > 0 ? ` · ${new Intl.NumberFormat(language).format(reserved)}` : '';
  return (
    <UCardSectionTitle
      title={`${t('ucard.history.pendingIssuance')}${count}`}
      caption={t('ucard.history.cardsHelp')}
    />
  );
}

/** Open orders, and past ones: completed or ended. */
export function OrderTabs({ history }: { history: UCardOrderHistoryState }) {
  const t = useT();
  // Remembers which past group was chosen last, since `group` holds 'active' in the meantime.
  // After choosing 'closed' and going to the open orders, the way back leads to 'closed' again.
  const [pastGroup, setPastGroup] = useState<'reserved' | 'closed'>('reserved');
  const { group, selectGroup } = history;
  // Updates both places together; calling `selectGroup` alone would leave the remembered group
  // behind.
  const selectPast = (next: 'reserved' | 'closed') => {
    setPastGroup(next);
    selectGroup(next);
  };
  return (
    <Box className="gap-[12px]">
      <Box
        accessibilityRole="tablist"
        className="flex-row gap-[4px] rounded-[14px] bg-brand-action-surface p-[4px]"
      >
        <HistoryTab
          label={t('ucard.history.active')}
          selected={group === 'active'}
          onPress={() => selectGroup('active')}
        />
        <HistoryTab
          label={t('ucard.history.history')}
          selected={group !== 'active'}
          onPress={() => group === 'active' && selectPast(pastGroup)}
        />
      </Box>
      {group === 'active' ? null : (
        <Box accessibilityRole="tablist" className="flex-row">
          <HistoryTab
            secondary
            label={t('ucard.history.completed')}
            selected={group === 'reserved'}
            onPress={() => selectPast('reserved')}
          />
          <HistoryTab
            secondary
            label={t('ucard.history.ended')}
            selected={group === 'closed'}
            onPress={() => selectPast('closed')}
          />
        </Box>
      )}
    </Box>
  );
}

interface HistoryTabProps {
  label: string;
  selected: boolean;
  /**
   * Marks a tab of the lower level, which shows its selection by the colour of its underline and
   * not by a filled surface.
   */
  secondary?: boolean;
  onPress: () => void;
}

function HistoryTab({ label, selected, secondary = false, onPress }: HistoryTabProps) {
  const brand = useBrandTokens();
  // Theme colours are passed as a style because they are values read at run time; the classes
  // below supply the matching border width or rounded corners.
  const look = secondary
    ? { borderColor: selected ? brand.primaryBorder : brand.sheetBorder }
    : { backgroundColor: selected ? brand.segmentSelectedSurface : undefined };
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityLabel={label}
      accessibilityState={{ selected }}
      onPress={onPress}
      className={cn(
        'min-h-[44px] min-w-0 flex-1 items-center justify-center px-[8px] active:opacity-70',
        secondary ? 'border-b-2' : 'rounded-[10px]',
      )}
      style={look}
    >
      <Text
        className={cn(
          'text-center text-[14px] font-medium leading-[20px]',
          selected ? 'text-brand-accent' : 'text-fg-secondary',
        )}
      >
        {label}
      </Text>
    </Pressable>
  );
}
