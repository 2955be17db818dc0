/*
 * Shows the pair PTS and Ticket on a card, with the rate below it and the rules of the exchange
 * last. The price comes from the caller's quote and may be missing; the card keeps its place and
 * changes only the sentence about the rate.
 */
import ArrowRightLeft from 'lucide-react-native/icons/arrow-right-left';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { useTicketAssetDetailVisual } from '../asset-views/useTicketAssetDetailVisual';
import { type TicketAsset, TicketAssetIcon } from '../TicketAssetIcon';

/** What becomes what, at which price and by which rules. */
export function FlashRate({ spotPrice }: { spotPrice?: string }) {
  const t = useT();
  const { surface, border } = useTicketAssetDetailVisual();
  // With a spotPrice of '20' the sentence names that price in PTS. Undefined and an empty text are
  // both falsy and give the general sentence without a price; the text '0' is truthy and would be
  // shown as a price.
  const rate = spotPrice
    ? t('ticketFlashForm.exchangeRateValue', { unit: 'PTS', price: spotPrice })
    : t('ticketFlashForm.exchangeRate', { unit: 'PTS' });
  return (
    <Box
      className="gap-[14px] rounded-[20px] border p-[16px]"
      style={{ backgroundColor: surface, borderColor: border }}
    >
      <Box className="flex-row items-center justify-center gap-[20px]">
        <Side asset="pts" name="PTS" />
        <Icon as={ArrowRightLeft} size="lg" className="text-fg-muted" />
        <Side asset="ticket" name="Ticket" />
      </Box>
      <Text selectable size="sm" className="text-center font-medium text-fg-primary">
        {rate}
      </Text>
      <Box className="gap-[4px]">
        <Text size="xs" className="font-medium text-fg-primary">
          {t('ticketFlashForm.rulesTitle')}
        </Text>
        <Text size="xs" className="text-fg-secondary">
          {t('ticketFlashForm.ptsRules')}
        </Text>
      </Box>
    </Box>
  );
}

/**
 * Keeps a picture and its name together, so that the arrow between two of them stays centred.
 */
function Side({ asset, name }: { asset: TicketAsset; name: string }) {
  return (
    <Box className="flex-row items-center gap-[8px]">
      <TicketAssetIcon asset={asset} badge />
      <Text className="font-medium text-fg-primary">{name}</Text>
    </Box>
  );
}
