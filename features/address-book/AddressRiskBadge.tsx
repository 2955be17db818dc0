/*
 * Puts the translated text for a risky address into the shared badge.
 */
import '@/ui/i18n/messages/addressBook';
import { RiskBadge } from '@/ui/cards/RiskBadge';
import { useT } from '@/ui/i18n/t';

export function AddressRiskBadge() {
  return <RiskBadge text={useT()('addressBook.riskyAddressBadge')} />;
}
