import { analyzeTransaction } from './analyzeTransaction';
import {
  buildEvmTransferAnalyzeRequest,
  type TransferSecurityInput,
} from './buildEvmTransferAnalyzeRequest';
import type { SecurityVerdict } from './securityVerdict';

export type { SecurityVerdict, TransferSecurityInput };

/** Asks the security service about a transfer before the user confirms it. */
export function analyzeTransferSecurity(input: TransferSecurityInput): Promise<SecurityVerdict> {
  return analyzeTransaction(() => buildEvmTransferAnalyzeRequest(input));
}
