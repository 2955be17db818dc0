/*
 * Turns the raw fields of an entry into texts in the user's language, leaving undefined what isn't
 * known.
 */
import { useLanguage, useT } from '@/ui/i18n/t';
import type { WithdrawalEntry } from '../readWithdrawalHistory';

/** What is known of a withdrawal, as people read it. */
export function useEntryTexts({ amount, assetId, source, createdAt }: WithdrawalEntry) {
  const t = useT();
  const language = useLanguage();
  const sources = {
    FUNDING: t('pelvastra.withdrawal.fundingSource'),
    CONTRACT: t('pelvastra.withdrawal.contractSource'),
  };
  const format = new Intl.DateTimeFormat(language, { dateStyle: 'medium', timeStyle: 'short' });
  // An amount needs its asset to mean anything: '5' with 'USDT' gives '5 USDT', and '5' alone
  // gives nothing.
  return {
    amount: amount && assetId ? `${amount} ${assetId}` : undefined,
    source: source && sources[source],
    time: createdAt && format.format(new Date(createdAt)),
  };
}
