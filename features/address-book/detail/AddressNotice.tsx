/*
 * Shows what is wrong with the address under the form, inside a box of fixed minimum height. The
 * flags come from the form's controller and may hold at the same time, so their order here decides
 * which one is seen.
 */
import type { AddressRisk } from '@/payments/safety/checkAddressRisk';
import { FieldWarning } from '@/ui/cards/FieldWarning';
import { RiskNotice } from '@/ui/cards/RiskNotice';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';

interface AddressNoticeProps {
  risk: AddressRisk | null;
  isDuplicate: boolean;
  isInvalid: boolean;
}

/** At most one thing about the address. Its place is kept free, so that the form stands still. */
export function AddressNotice(props: AddressNoticeProps) {
  return (
    <Box className="min-h-[76px]">
      <Notice {...props} />
    </Box>
  );
}

function Notice({ risk, isDuplicate, isInvalid }: AddressNoticeProps) {
  const t = useT();
  // Risk comes first: a risky address that is also a duplicate shows the warning with its reasons,
  // and the duplicate text only once the risk is gone.
  if (risk) {
    const reasons = risk.flags.map(({ label }) => label);
    return <RiskNotice text={t('token.addressRiskWarning')} reasons={reasons} />;
  }
  if (isDuplicate) return <FieldWarning>{t('addressBook.duplicateAddress')}</FieldWarning>;
  if (isInvalid) return <FieldWarning>{t('addressBook.invalidAddressHint')}</FieldWarning>;
  return null;
}
