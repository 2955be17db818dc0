import '@/ui/i18n/messages/assetHome';
import { RiskBadge } from '@/ui/cards/RiskBadge';
import { useT } from '@/ui/i18n/t';

/** Marks a token that was added against a warning. */
export function RiskyTokenBadge() {
  return <RiskBadge text={useT()('token.riskyTokenBadge')} />;
}
