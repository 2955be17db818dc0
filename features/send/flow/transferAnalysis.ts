import { devWarn } from '@/api/log/developmentLog';
import {
  analyzeTransferSecurity,
  type SecurityVerdict,
  type TransferSecurityInput,
} from '@/payments/safety/analyzeTransferSecurity';
import { delay } from '@/platform/clock/delay';

/** The overlay of a quick answer would only flash. */
const SECURITY_ANALYSIS_LOADING_MIN_MS = 1500;

/** What the security service says of the transfer; null when it has nothing to say. */
export async function loadTransferSecurityAnalysis(
  request: TransferSecurityInput,
): Promise<SecurityVerdict | null> {
  const analysis = analyzeTransferSecurity(request).catch((error) => {
    devWarn('native transfer security analyze failed', error);
    return null;
  });
  const [verdict] = await Promise.all([analysis, delay(SECURITY_ANALYSIS_LOADING_MIN_MS)]);
  return verdict;
}
