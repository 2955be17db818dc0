/*
 * Lists the packages on offer, each as a card with its identity and a button that carries the
 * price. A press hands the whole item to the parent through onExchange; nothing is bought or
 * confirmed here. Identity and button read different amounts of the same item: what the package
 * pays in total and what it costs.
 */
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import type { TicketPackageCatalogItem } from './packageRecords';
import { TicketPackageIdentity } from './TicketPackageIdentity';
import { usePackageStyles } from './usePackageStyles';

interface TicketPackageCatalogProps {
  /**
   * The kind is the React key of a card, so each kind may appear once at most.
   */
  items: readonly TicketPackageCatalogItem[];
  /**
   * Applies to all the buttons together; left out, it counts as false.
   */
  disabled?: boolean;
  onExchange: (item: TicketPackageCatalogItem) => void;
}

export function TicketPackageCatalog(props: TicketPackageCatalogProps) {
  const { items, disabled = false, onExchange } = props;
  const t = useT();
  const styles = usePackageStyles();
  // Source and release policy are written out here, the same for each offer, because
  // TicketPackageIdentity takes its name, badge and rule text from them. An offer with other terms
  // would need its own values here.
  return (
    <Box className="gap-[12px]">
      <Box className="gap-[4px]">
        <Text accessibilityRole="header" className="font-semibold text-fg-primary">
          {t('ticketPackages.standardTitle')}
        </Text>
        <Text size="xs" className="text-fg-secondary">
          {t('ticketPackages.standardDescription')}
        </Text>
      </Box>
      {items.map((item) => (
        <Box
          key={item.kind}
          className="flex-row items-center gap-[8px] px-[12px] py-[14px]"
          style={styles.card}
        >
          <TicketPackageIdentity
            kind={item.kind}
            totalOutputPTS={item.totalOutputPTS}
            sourceType="regular_purchase"
            releasePolicy="regular_2pct"
          />
          <ExchangeButton
            principalPTS={item.principalPTS}
            disabled={disabled}
            onPress={() => onExchange(item)}
          />
        </Box>
      ))}
    </Box>
  );
}

interface ExchangeButtonProps {
  /**
   * The raw amount; the button formats it and adds the unit.
   */
  principalPTS: string;
  disabled: boolean;
  onPress: () => void;
}

function ExchangeButton({ principalPTS, disabled, onPress }: ExchangeButtonProps) {
  const t = useT();
  const { gradientFrom } = useBrandTokens();
  // Built once for the visible price and the spoken label, so the two can't differ: a formatted
  // 100 gives "100 PTS" on the button, and the label puts the word for the exchange before it.
  const price = `${formatTicketPoints(principalPTS)} PTS`;
  return (
    <Pressable
      accessibilityLabel={`${t('ticketPackages.exchange')} ${price}`}
      disabled={disabled}
      onPress={onPress}
      className="min-h-[52px] min-w-[78px] items-center justify-center rounded-[12px] px-[6px] active:opacity-80"
      style={{ backgroundColor: gradientFrom, opacity: disabled ? 0.5 : 1 }}
    >
      <Text className="text-[13px] font-semibold leading-[18px] text-white">
        {t('ticketPackages.exchange')}
      </Text>
      <Numeric text={price} className="text-[10px] leading-[14px] text-white" />
    </Pressable>
  );
}
