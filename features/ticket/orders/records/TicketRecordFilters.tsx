/*
 * Draws a filter button and the dialog it opens. Choices are made on a draft, kept apart from the
 * applied filters in value: confirming hands the draft to onChange, closing throws it away. The
 * draft also tells whether the dialog is open, so there is no second flag to keep in step.
 */
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import { useState } from 'react';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';
import { RadioOptions } from '../changes/RadioOptions';
import { isFiltered, NO_FILTERS, type RecordFilters } from './recordFilters';
import { TextButton } from './TextButton';

interface TicketRecordFiltersProps {
  /**
   * May carry more than the two filters, as TicketRecords passes its whole selection, page
   * included. Opening the dialog copies side and type by name, so the rest doesn't get into the
   * draft.
   */
  value: RecordFilters;
  onChange: (filters: RecordFilters) => void;
}

/** Which records a tab shows; nothing changes before the user applies it. */
export function TicketRecordFilters({ value, onChange }: TicketRecordFiltersProps) {
  const t = useT();
  const theme = useTicketMarketTheme();
  // Null means that the dialog is closed.
  const [draft, setDraft] = useState<RecordFilters | null>(null);
  // Without a draft the applied filters are used, so the radio groups have a value while the
  // dialog is closed too.
  const { side, type } = draft ?? value;
  // Follows the applied filters, not the draft: the dot and the accent colour don't change while
  // the user is still choosing.
  const isActive = isFiltered(value);
  // Reset puts NO_FILTERS into the draft, which isn't null, so the dialog stays open and the list
  // is untouched until the user confirms. Each radio group sets its own field and carries the
  // other over: with side 'buy' in the draft, choosing 'limit' gives buy and limit.
  return (
    <>
      <Pressable
        accessibilityLabel={t('ticketRecords.filters')}
        aria-expanded={draft !== null}
        onPress={() => setDraft({ side: value.side, type: value.type })}
        className="h-[44px] w-[44px] items-center justify-center active:opacity-70"
      >
        <Icon as={SlidersHorizontal} color={isActive ? theme.accent : theme.secondary} />
        {isActive ? (
          <Box
            className="absolute right-[9px] top-[9px] h-[6px] w-[6px] rounded-full"
            style={{ backgroundColor: theme.accent }}
          />
        ) : null}
      </Pressable>
      <ConfirmModal
        title={t('ticketRecords.filters')}
        confirmText={t('ticketRecords.applyFilters')}
        isOpen={draft !== null}
        onClose={() => setDraft(null)}
        onConfirm={() => {
          // Both are constants of this render, so onChange gets the choices that are on screen.
          onChange({ side, type });
          setDraft(null);
        }}
      >
        <Box className="gap-[16px]">
          <Box className="gap-[8px]">
            <GroupHeading>{t('ticketRecords.side')}</GroupHeading>
            <RadioOptions
              label={t('ticketRecords.side')}
              options={[
                { id: 'all', label: t('ticketRecords.all') },
                { id: 'buy', label: t('ticketTrade.buy') },
                { id: 'sell', label: t('ticketTrade.sell') },
              ]}
              value={side}
              onChange={(chosen) => setDraft({ side: chosen, type })}
            />
          </Box>
          <Box className="gap-[8px]">
            <GroupHeading>{t('ticketRecords.type')}</GroupHeading>
            <RadioOptions
              label={t('ticketRecords.type')}
              options={[
                { id: 'all', label: t('ticketRecords.all') },
                { id: 'limit', label: t('ticketTrade.types.limit') },
                { id: 'market', label: t('ticketTrade.types.market') },
              ]}
              value={type}
              onChange={(chosen) => setDraft({ side, type: chosen })}
            />
          </Box>
          <TextButton
            text={t('ticketRecords.resetFilters')}
            onPress={() => setDraft(NO_FILTERS)}
            className="self-start"
          />
        </Box>
      </ConfirmModal>
    </>
  );
}

function GroupHeading({ children }: { children: string }) {
  return (
    <Text className="text-[13px] font-medium leading-[18px] text-fg-secondary">{children}</Text>
  );
}
