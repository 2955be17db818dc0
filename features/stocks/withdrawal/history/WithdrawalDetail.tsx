/*
 * Lays out everything known about one withdrawal: its badge, amount and status text, then a row
 * for each detail, then hints and a button to ask again. It holds no state; the entry and the
 * progress of a check come from the parent, which runs the check when `onCheck` is called. Facts
 * that aren't known simply have no row, because `Field` renders nothing without a value.
 */
import { ScrollView } from 'react-native';
import { NetworkConfigs } from '@/config/networkConfigs';
import { AppButton } from '@/ui/buttons/AppButton';
import { type Translate, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { WithdrawalEntry } from '../readWithdrawalHistory';
import { mustRetryFromFunding } from '../withdrawalGuidance';
import { stockWithdrawalNetwork } from '../withdrawalNetworks';
import { stockWithdrawalOutcome, type WithdrawalOrder } from '../withdrawalRecords';
import { useEntryTexts } from './useEntryTexts';
import { WithdrawalBadge } from './WithdrawalBadge';

interface WithdrawalDetailProps {
  entry: WithdrawalEntry;
  isChecking: boolean;
  /** The last look at the service failed. */
  hasFailed: boolean;
  onCheck: () => void;
}

export function WithdrawalDetail({ entry, isChecking, hasFailed, onCheck }: WithdrawalDetailProps) {
  const t = useT();
  const { amount, source, time } = useEntryTexts(entry);
  const { order, chainId, toAddress, partnerRequestNo } = entry;
  // Entries may lack a chain, and then no name is looked up and the network row is left out.
  const network = chainId === undefined ? undefined : stockWithdrawalNetwork(chainId);
  // False without an order, so a withdrawal of unknown status keeps its refresh button. Once
  // ended, the button goes, though not before a running check is over, so its loading state stays
  // visible until then.
  const isEnded = order !== undefined && stockWithdrawalOutcome(order) !== 'pending';
  return (
    <ScrollView contentContainerStyle={{ padding: 18, gap: 14 }}>
      <Box className="gap-[8px] rounded-[16px] bg-brand-action-surface p-[16px]">
        <WithdrawalBadge order={order} />
        {amount ? (
          <Text className="text-[24px] font-semibold leading-[32px] text-fg-primary">{amount}</Text>
        ) : null}
        <Text className="text-[14px] leading-[21px] text-fg-secondary">{statusText(t, order)}</Text>
      </Box>
      <Box className="gap-[12px] rounded-[16px] bg-brand-action-surface p-[16px]">
        <Field label={t('pelvastra.withdrawal.historySource')} value={source} />
        <Field label={t('pelvastra.withdrawal.historyTime')} value={time} />
        <Field
          label={t('pelvastra.withdrawal.network')}
          value={network && NetworkConfigs[network].name}
        />
        <Field label={t('pelvastra.withdrawal.recipient')} value={toAddress} />
        <Field label={t('pelvastra.withdrawal.requestNo')} value={partnerRequestNo} />
        <Field label={t('pelvastra.withdrawal.orderNo')} value={order?.withdrawOrderNo} />
        <Field label={t('pelvastra.withdrawal.txHash')} value={order?.txHash} />
        <Field label={t('pelvastra.withdrawal.errorCode')} value={order?.errorCode} />
      </Box>
      {mustRetryFromFunding(entry.source, order) ? (
        <Text className="text-[14px] leading-[21px] text-fg-secondary">
          {t('pelvastra.withdrawal.retryFromFunding')}
        </Text>
      ) : null}
      {hasFailed ? (
        <Text accessibilityLiveRegion="polite" className="text-[14px] text-error-500">
          {t('pelvastra.withdrawal.queryUnknown')}
        </Text>
      ) : null}
      {isEnded && !isChecking ? null : (
        <AppButton
          variant="outline"
          text={t('pelvastra.withdrawal.refresh')}
          loading={isChecking}
          disabled={isChecking}
          onPress={onCheck}
        />
      )}
    </ScrollView>
  );
}

/**
 * Each status other than SUBMITTED is told by the message of the same name, so a new status needs
 * a message key too.
 */
function statusText(t: Translate, order: WithdrawalOrder | undefined): string {
  if (!order) return t('pelvastra.withdrawal.unknown');
  const outcome = stockWithdrawalOutcome(order);
  // SUBMITTED alone can hide an end that the outcome already knows. SUBMITTED with outcome
  // 'pending' gives the SUBMITTED text, while SUBMITTED with outcome 'complete' goes on to the
  // text for completion.
  if (order.status !== 'SUBMITTED' || outcome === 'pending') {
    return t(`pelvastra.withdrawal.${order.status}`);
  }
  return outcome === 'complete'
    ? t('pelvastra.withdrawal.complete')
    : t('pelvastra.withdrawal.failed');
}

/** People copy addresses and numbers by selecting them. */
function Field({ label, value }: { label: string; value: string | undefined }) {
  // An empty string is left out just like undefined, so no label stands without a value.
  if (!value) return null;
  return (
    <Box className="gap-[2px]">
      <Text className="text-[12px] leading-[18px] text-fg-secondary">{label}</Text>
      <Text selectable className="text-[14px] leading-[21px] text-fg-primary web:break-all">
        {value}
      </Text>
    </Box>
  );
}
