/*
 * Shows one ticket package as a row of two columns: where it came from on the left, what it yields
 * on the right. TicketPackageRow hands the same record to Origin and Output, which keep no state
 * of their own. Optional facts such as the source order drop their line when missing, while
 * today's payout has a text for that case too. A press on the help link goes through Output to the
 * caller's onOpenRules.
 */
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text, type TextProps } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { TicketBusinessNoText } from '../shared/TicketBusinessNoText';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import { HelpLink } from './HelpLink';
import { displayPackageNo, packageEndKey, packageExchangeTime } from './packageLook';
import type { TicketPackage } from './packageRecords';
import { usePackageStyles } from './usePackageStyles';

interface TicketPackageRowProps {
  item: TicketPackage;
  onOpenRules: () => void;
}

/** One package of an unfolded group. */
export function TicketPackageRow({ item, onOpenRules }: TicketPackageRowProps) {
  return (
    <Box className="flex-row gap-[8px] py-[10px]">
      <Origin item={item} />
      <Output item={item} onOpenRules={onOpenRules} />
    </Box>
  );
}

function Origin({ item }: Pick<TicketPackageRowProps, 'item'>) {
  const { sourceType, sourceRef, sourceGrossPTS, sourceOffsetPTS } = item;
  const t = useT();
  // Null for a number outside the pattern of displayPackageNo, and then its line is left out.
  // PackageCard in the rules sheet prints the raw number instead.
  const packageNo = displayPackageNo(item.packageNo);
  // A null source counts as not bought here, so its date is labelled as issued, although
  // packageNameKey names such a package by its kind, just like a bought one.
  const isBought = sourceType === 'regular_purchase';
  return (
    <Box className="min-w-0 flex-1 gap-[4px]">
      {packageNo ? (
        <TicketBusinessNoText
          numberOfLines={1}
          className="text-[11px] leading-[16px] text-fg-primary"
        >
          {packageNo}
        </TicketBusinessNoText>
      ) : null}
      {sourceType ? <Line>{t(`ticketPackages.sources.${sourceType}`)}</Line> : null}
      {sourceRef ? (
        <Line selectable>{t('ticketPackages.sourceOrder', { order: sourceRef })}</Line>
      ) : null}
      {sourceGrossPTS && sourceOffsetPTS ? (
        <Line>
          {t('ticketPackages.sourceConversion', {
            gross: formatTicketPoints(sourceGrossPTS),
            offset: formatTicketPoints(sourceOffsetPTS),
          })}
        </Line>
      ) : null}
      <Line>
        {t(isBought ? 'ticketPackages.exchangedAt' : 'ticketPackages.issuedAt', {
          date: packageExchangeTime(item.createdAt),
        })}
      </Line>
    </Box>
  );
}

function Output({ item, onOpenRules }: TicketPackageRowProps) {
  // The amounts are strings, so a todayPayoutPTS of '0' is truthy and shows as an actual payout;
  // null leads to the no-payout text.
  const { requiredTickets, todayPayoutPTS, todayDecision, todayCoefficient } = item;
  const t = useT();
  const styles = usePackageStyles();
  const endKey = packageEndKey(item);
  return (
    <Box className="max-w-[150px] items-end gap-[4px]">
      <Numeric
        text={`${formatTicketPoints(item.paidOutputPTS)} / ${formatTicketPoints(item.totalOutputPTS)} PTS`}
        className="text-right text-[12px] leading-[16px]"
      />
      {requiredTickets ? (
        <Line className="text-right">
          {t('ticketPackages.requiredTickets', { count: requiredTickets })}
        </Line>
      ) : null}
      <HelpLink
        text={
          todayPayoutPTS
            ? t('ticketPackages.todayActual', { amount: formatTicketPoints(todayPayoutPTS) })
            : t('ticketPackages.noPayout')
        }
        accessibilityLabel={t('ticketPackages.outputHelp')}
        onPress={onOpenRules}
      />
      {todayDecision ? (
        <Line className="text-right" style={styles.positive}>
          {t(`ticketPackages.decisions.${todayDecision}`, { coefficient: todayCoefficient ?? '' })}
        </Line>
      ) : null}
      {endKey ? <Line className="text-right">{t(endKey)}</Line> : null}
    </Box>
  );
}

/**
 * className is taken out of the rest so that it can be added to the defaults. Left in the rest, it
 * would be replaced by the className that follows the spread.
 */
function Line({ className = '', ...rest }: TextProps) {
  return <Text {...rest} className={`text-[11px] leading-[16px] text-fg-secondary ${className}`} />;
}
