/*
 * Shows the account's first ticket tier with three quantities, or else a spinner or an error with
 * a retry. The component starts no loading by itself: it reads the account query its parent hands
 * in, and only the retry button calls refetch on it.
 */
import '@/ui/i18n/messages/ticketHoldings';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { TicketTradingData } from '../../shared/marketState';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';
import { RecordFigure } from './RecordFigure';
import { TextButton } from './TextButton';

/**
 * Each name is both a field of the tier and the end of a message key, so a name added here needs a
 * text under ticketHoldings as well. The order is the order on screen.
 */
const QUANTITIES = ['heldQuantity', 'availableQuantity', 'frozenQuantity'] as const;

/** The T1 Tickets of the account: the ones that can be traded. */
export function TicketPositionSummary({ data }: { data: Pick<TicketTradingData, 'account'> }) {
  const { account } = data;
  const t = useT();
  const theme = useTicketMarketTheme();
  // After a failure the tier is dropped even if older data is still at hand, so old quantities
  // don't pass for current ones.
  const tier = account.isError ? undefined : account.data?.holdings?.tiers[0];
  if (account.isPending && !account.isError) {
    return (
      <Box className="items-center gap-[8px] py-[32px]">
        <Spinner />
        <Text className="text-[13px] leading-[18px]" style={{ color: theme.secondary }}>
          {t('common.loading')}
        </Text>
      </Box>
    );
  }
  // Reached after an error, but also when the answer has no holdings or an empty list of tiers, as
  // tiers[0] is undefined then. All these cases offer the same retry.
  if (!tier) {
    return (
      <Box className="items-center py-[24px]">
        <Text role="alert" className="text-[13px] leading-[18px]" style={{ color: theme.sell }}>
          {t('ticketHoldings.error')}
        </Text>
        <TextButton text={t('common.retry')} onPress={() => void account.refetch()} />
      </Box>
    );
  }
  // A quantity that is null or undefined appears as '—', while '0' stays '0'. The first figure
  // keeps the default alignment and the two after it are set to the right.
  return (
    <Box className="gap-[12px] py-[12px]">
      <Box className="flex-row flex-wrap items-start justify-between gap-x-[8px]">
        <Box>
          <Text
            className="text-[14px] font-semibold leading-[19px]"
            style={{ color: theme.primary }}
          >
            TICKET / USDT
          </Text>
          <Text className="text-[12px] leading-[17px]" style={{ color: theme.secondary }}>
            {t('ticketRecords.position.spot')}
          </Text>
        </Box>
        <Text className="text-[14px] font-semibold leading-[19px]" style={{ color: theme.primary }}>
          {t('ticketHoldings.tickets', { quantity: tier.heldQuantity })}
        </Text>
      </Box>
      <Box className="flex-row gap-[8px]">
        {QUANTITIES.map((name, index) => (
          <RecordFigure
            key={name}
            label={t(`ticketHoldings.${name}`)}
            value={tier[name] ?? '—'}
            alignRight={index > 0}
          />
        ))}
      </Box>
      <Text className="text-[12px] leading-[17px]" style={{ color: theme.secondary }}>
        {t('ticketRecords.position.noIncrease')}
      </Text>
    </Box>
  );
}
