/*
 * Lists the fees for using virtual and physical cards, one row for each band of spending. The
 * figures are fixed in the two tables here and aren't read from the controller; `Fees` turns each
 * table into a titled group of rows.
 */
import '@/ui/i18n/messages/ucard';
import '@/ui/i18n/messages/ucardArtwork';
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { UCardDetailRow } from '../kit/UCardDetailRow';
import { UCardSectionTitle } from '../kit/UCardSectionTitle';
import { UCardSheet } from '../kit/UCardSheet';
import { ucardStyles } from '../kit/ucardStyles';

/** In per cent of the amount spent; 0 is free. */
const VIRTUAL_FEES = [
  { band: 'upTo15', rate: 0 },
  { band: 'over15Under10000', rate: 1.8 },
  { band: 'from10000Under20000', rate: 2.5 },
  { band: 'from20000Under50000', rate: 3 },
  { band: 'from50000', rate: 4 },
] as const;
/**
 * Rows appear in the order of this list. Each band's name ends a message key, so a new or renamed
 * band needs its text under `ucard.usageFees.range`.
 */
const PHYSICAL_FEES = [
  { band: 'under10000', rate: 2.5 },
  { band: 'from10000Under20000', rate: 3 },
  { band: 'from20000Under50000', rate: 3.5 },
  { band: 'from50000', rate: 4 },
] as const;

/** What using a card will cost. */
export function UCardUsageFeeSheet({ onClose }: { onClose: () => void }) {
  const t = useT();
  return (
    <UCardSheet
      isOpen
      onClose={onClose}
      title={t('ucard.usageFees.title')}
      subtitle={t('ucard.usageFees.reservationNotice')}
      icon={ReceiptText}
    >
      <Box className="gap-[4px]">
        <Text className={ucardStyles.footnote}>{t('ucard.usageFees.annualFee')}</Text>
        <Text className={ucardStyles.footnote}>{t('ucard.usageFees.verification')}</Text>
      </Box>
      <Fees title={t('ucard.virtual')} fees={VIRTUAL_FEES} />
      <Fees title={t('ucard.physical')} fees={PHYSICAL_FEES} />
    </UCardSheet>
  );
}

interface FeesProps {
  title: string;
  /**
   * Built from the constant tables, so `band` stays a union of their exact names instead of a
   * plain string, and so does the message key made from it.
   */
  fees: typeof VIRTUAL_FEES | typeof PHYSICAL_FEES;
}

/**
 * A rate of 0 is falsy and reads as free. Other rates go into the text as they stand: 1.8 already
 * means 1.8 per cent, not a share to be multiplied by 100.
 */
function Fees({ title, fees }: FeesProps) {
  const t = useT();
  return (
    <Box className="gap-[10px]">
      <UCardSectionTitle title={title} />
      {fees.map(({ band, rate }) => (
        <UCardDetailRow
          key={band}
          label={t(`ucard.usageFees.range.${band}`)}
          value={rate ? t('ucard.usageFees.rate', { rate }) : t('ucard.usageFees.free')}
        />
      ))}
    </Box>
  );
}
