/*
 * Captures a failed load of the deposit options in a reduced form and returns the text key for the
 * user. The service's partner code can choose the text; otherwise explainDeposit does.
 */
import { isRecord } from '@/api/isRecord';
import { captureError } from '@/api/log/captureError';
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { explainDeposit } from './explainDeposit';

const PARTNER_CODE = /^(?:2750\d{2}|24\d{3})$/;
const NOT_ENABLED = '275001';

/** Reports why there are no options, and gives the user's text for it. */
export function reportDepositLoad(failure: unknown): MessageKey {
  // Messages of another form are captured under a general name, so their free text stays out of
  // the report.
  const isOwn = failure instanceof Error && /^PELVASTRA_DEPOSIT_[A-Z_]+$/.test(failure.message);
  const { code, requestId, data } = failure instanceof WalletCoreApiError ? failure : {};
  const partnerCode = isRecord(data) && readPartnerCode(data.partnerCode);
  captureError(new Error(isOwn ? failure.message : 'PELVASTRA_DEPOSIT_LOAD_FAILED'), {
    operation: 'pelvastra_deposit_load',
    code,
    requestId: /^[\w-]{1,128}$/.test(requestId ?? '') ? requestId : undefined,
    partnerCode: partnerCode || undefined,
  });
  return partnerCode === NOT_ENABLED
    ? 'pelvastra.deposit.partnerNotEnabled'
    : explainDeposit(failure);
}

function readPartnerCode(value: unknown): string | null {
  // Codes outside the pattern count as none, both for the report and for the choice of text.
  return typeof value === 'string' && PARTNER_CODE.test(value) ? value : null;
}
