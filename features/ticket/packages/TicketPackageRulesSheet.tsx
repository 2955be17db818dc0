/*
 * Explains in a bottom sheet under which rules packages pay out, either for one package or in
 * general. The rules come from resolvePackageRules, and each one becomes a section whose title and
 * text are found by the rule's own name. With a package given, a card with its figures goes on top
 * and Condition adds the package's own numbers to the rules that have some. The texts on schedule,
 * missing payouts and cap appear in both cases. The sheet holds no state: opening, closing and the
 * way to the payouts belong to the caller.
 */
import type { ReactNode } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { TicketBusinessNoText } from '../shared/TicketBusinessNoText';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import { packageEndKey } from './packageLook';
import type { TicketPackage } from './packageRecords';
import { type PackageRule, resolvePackageRules } from './packageRules';
import { usePackageStyles } from './usePackageStyles';

interface TicketPackageRulesSheetProps {
  /**
   * Handed on to BottomSheet; the content is built from item whatever this says.
   */
  isOpen: boolean;
  /** Null shows the rules of all packages. */
  item: TicketPackage | null;
  onClose: () => void;
  onViewPayouts: () => void;
}

export function TicketPackageRulesSheet(props: TicketPackageRulesSheetProps) {
  const { isOpen, item, onClose, onViewPayouts } = props;
  const t = useT();
  const { actionSurface } = useBrandTokens();
  // Each rule serves as React key and as part of two message keys, '<rule>Title' and '<rule>', so
  // a new rule needs both texts. An empty list shows the historical text in place of the rule
  // sections.
  const rules = resolvePackageRules(item);
  return (
    <BottomSheet
      isOpen={isOpen}
      onClose={onClose}
      contentStyle={{ backgroundColor: actionSurface }}
    >
      <SheetHeader noBorder title={t('ticketPackages.activityRules')} onClose={onClose} />
      <Box className="gap-[16px] px-[18px] pt-[8px]">
        {item ? <PackageCard item={item} /> : null}
        <Section title={t('ticketPackages.ruleDetails.scheduleTitle')}>
          <Line>{t('ticketPackages.ruleDetails.schedule')}</Line>
        </Section>
        {rules.map((rule) => (
          <Section key={rule} title={t(`ticketPackages.ruleDetails.${rule}Title`)}>
            <Line>{t(`ticketPackages.ruleDetails.${rule}`)}</Line>
            {item ? <Condition rule={rule} item={item} /> : null}
          </Section>
        ))}
        {rules.length === 0 ? <Line>{t('ticketPackages.ruleDetails.historical')}</Line> : null}
        <Section title={t('ticketPackages.ruleDetails.missingTitle')}>
          <Line>{t('ticketPackages.ruleDetails.missing')}</Line>
          <Line>{t('ticketPackages.ruleDetails.recordCheck')}</Line>
        </Section>
        <Line>{t('ticketPackages.ruleDetails.cap')}</Line>
        <AppButton text={t('ticketPackages.payouts')} onPress={onViewPayouts} />
      </Box>
    </BottomSheet>
  );
}

/**
 * Repeats the figures of the package's row, so that the rules below can be read against them.
 * Without a source the title falls back to the general package name.
 */
function PackageCard({ item }: { item: TicketPackage }) {
  const { sourceType, todayPayoutPTS, todayDecision, todayCoefficient } = item;
  const t = useT();
  const styles = usePackageStyles();
  const { errorAccent } = useBrandTokens();
  // Null while the package produces; otherwise the reason for its end is shown in the error
  // colour.
  const endKey = packageEndKey(item);
  return (
    <Box className="gap-[6px] p-[14px]" style={styles.card}>
      <Text className="font-semibold text-fg-primary">
        {t(sourceType ? `ticketPackages.sources.${sourceType}` : 'ticketPackages.packageName')}
      </Text>
      <TicketBusinessNoText className="text-[12px] leading-[18px] text-fg-secondary">
        {item.packageNo}
      </TicketBusinessNoText>
      <Line>
        {t('ticketPackages.ruleDetails.outputLimit', {
          total: formatTicketPoints(item.totalOutputPTS),
          paid: formatTicketPoints(item.paidOutputPTS),
        })}
      </Line>
      {endKey ? <Line color={errorAccent}>{t(endKey)}</Line> : null}
      <Line>
        {todayPayoutPTS
          ? t('ticketPackages.todayActual', { amount: formatTicketPoints(todayPayoutPTS) })
          : t('ticketPackages.noPayout')}
      </Line>
      {todayDecision ? (
        <Line>
          {t(`ticketPackages.decisions.${todayDecision}`, { coefficient: todayCoefficient ?? '' })}
        </Line>
      ) : null}
      <Line>{t('ticketPackages.ruleDetails.todayContext')}</Line>
    </Box>
  );
}

/** What this very package asks of its owner. */
function Condition({ rule, item }: { rule: PackageRule; item: TicketPackage }) {
  const t = useT();
  // The holding rule is measured against sourceBasisPTS. The amount is the same field for each
  // source; a mobile_node merely gets another wording for it.
  if (rule === 'holding') {
    const isMobile = item.sourceType === 'mobile_node';
    return (
      <Line>
        {t(`ticketPackages.ruleDetails.${isMobile ? 'mobileBasis' : 'packageBasis'}`, {
          amount: formatTicketPoints(item.sourceBasisPTS),
        })}
      </Line>
    );
  }
  // Past this line the rule is 'exclusive' and a ticket count exists. Other rules have no number
  // of their own, so their section keeps just the general text.
  if (rule !== 'exclusive' || !item.requiredTickets) return null;
  return <Line>{t('ticketPackages.requiredTickets', { count: item.requiredTickets })}</Line>;
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Box className="gap-[4px]">
      <Text size="sm" className="font-semibold text-fg-primary">
        {title}
      </Text>
      {children}
    </Box>
  );
}

/**
 * Without a color the style stays undefined and the class decides. Children must be a single
 * string, which a translated message is.
 */
function Line({ color, children }: { color?: string; children: string }) {
  return (
    <Text size="sm" className="text-fg-secondary" style={color ? { color } : undefined}>
      {children}
    </Text>
  );
}
