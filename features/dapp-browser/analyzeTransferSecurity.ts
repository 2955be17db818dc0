import { analyzeTransaction } from './chain-safety/analyzeTransaction';
import {
  buildEvmTransferAnalyzeRequest,
  type TransferSecurityInput,
} from './chain-safety/buildEvmTransferAnalyzeRequest';
import type { SecurityVerdict } from './chain-safety/securityVerdict';

export type { SecurityVerdict, TransferSecurityInput };

/** Asks the security service about a transfer before the user confirms it. */
export function analyzeTransferSecurity(input: TransferSecurityInput): Promise<SecurityVerdict> {
  return analyzeTransaction(() => buildEvmTransferAnalyzeRequest(input));
}
