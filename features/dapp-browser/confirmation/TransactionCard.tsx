/*
 * Shows a transaction from top to bottom: amounts, addresses, asking site, call data, fee and
 * warning. The described transaction arrives ready made and the card only translates and lays it
 * out, with AmountBlock for each sum and CallData for the raw bytes. Taps on the fee go up to the
 * owner through onEditFee; the one state kept here is whether the call data is unfolded.
 */
import ArrowUpRight from 'lucide-react-native/icons/arrow-up-right';
import FileCode from 'lucide-react-native/icons/file-code';
import { useState } from 'react';
import { Numeric } from '@/ui/cards/Numeric';
import { WarningCard } from '@/ui/cards/WarningCard';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { copyText } from '@/ui/toast/copyText';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { DetailRow } from './DetailRow';
import type { ShownAmount, TransactionDescription } from './describeTransactionRequest';
import { RequestCard } from './RequestCard';
import { RuledRow } from './RuledRow';
import { TransactionAddressRow } from './TransactionAddressRow';
import { type ShownFee, TransactionFeeRow } from './TransactionFeeRow';

interface TransactionCardProps {
  transaction: TransactionDescription;
  chainName: string;
  /** Who asks for it. */
  site: string;
  fee: ShownFee;
  onEditFee: () => void;
}

export function TransactionCard(props: TransactionCardProps) {
  const t = useT();
  const { transaction, chainName, site, fee, onEditFee } = props;
  // The title, the labels and the warning are translation keys. Each label also serves as the
  // React key of its entry, so no two amounts may share one, and no two addresses. Call data,
  // where there is some, changes the glyph and adds the foldable row.
  const { title, amounts, addresses, warning, data } = transaction;
  return (
    <RequestCard glyph={data ? FileCode : ArrowUpRight} title={t(title)} subtitle={chainName}>
      {amounts.map((amount) => (
        <AmountBlock key={amount.label} amount={amount} />
      ))}
      {addresses.map(({ label, address }) => (
        <TransactionAddressRow
          key={label}
          label={t(label)}
          address={address}
          onCopy={() => void copyText(address, 'common.addressCopied')}
        />
      ))}
      <DetailRow label={t('browser.request.site')} value={site} />
      {data ? <CallData data={data} /> : null}
      <TransactionFeeRow fee={fee} onEdit={onEditFee} />
      {warning ? (
        <WarningCard className="mt-[6px] p-[10px]">
          <Text size="sm">{t(warning)}</Text>
        </WarningCard>
      ) : null}
    </RequestCard>
  );
}

/**
 * A null text means unlimited, a null symbol means that nobody can name the token. So 2.5 with
 * USDT shows both; 2500000 without a symbol gets the words for the smallest unit; a null text
 * without a symbol shows the words for unlimited and no unit. An unlimited amount of a named token
 * keeps its symbol.
 */
function AmountBlock({ amount: { label, text, symbol } }: { amount: ShownAmount }) {
  const t = useT();
  // No unit is known for what is unlimited, and none is needed.
  const unit = symbol ?? (text === null ? '' : t('browser.request.rawUnits'));
  return (
    <Box className="gap-[2px] pb-[10px]">
      <Text size="xs" className="text-fg-secondary">
        {t(label)}
      </Text>
      <Box className="flex-row flex-wrap items-baseline gap-x-[6px]">
        <Numeric
          text={text ?? t('browser.securityInfiniteApproval')}
          weight="bold"
          className="max-w-full text-[26px] leading-[34px]"
        />
        <Text className="font-medium text-[16px] text-fg-secondary">{unit}</Text>
      </Box>
    </Box>
  );
}

/**
 * Folded at first, because call data can be long and would push the fee and the warning far down.
 * Unfolded it is shown uncut and can be selected.
 */
function CallData({ data }: { data: string }) {
  const t = useT();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <RuledRow>
      <Pressable
        aria-expanded={isOpen}
        hitSlop={8}
        onPress={() => setIsOpen(!isOpen)}
        className="flex-row justify-between gap-[12px] active:opacity-70"
      >
        <Text size="sm" className="text-fg-secondary">
          {t('browser.request.data')}
        </Text>
        <Text size="sm" className="text-brand-primary-border">
          {t(isOpen ? 'browser.hideDetails' : 'browser.viewDetails')}
        </Text>
      </Pressable>
      {isOpen ? (
        <Text selectable className="mt-[8px] font-mono text-[11px] text-fg-primary">
          {data}
        </Text>
      ) : null}
    </RuledRow>
  );
}
