import { ImRequestTimeoutError, imRequestFailureStatus } from '@/im/requests/requestRecovery';

const SIGNAL_FAILURES = ['RTC_SIGNAL_UNAVAILABLE', 'RTC_SIGNAL_CLOSED', 'RTC_SIGNAL_TIMEOUT'];

/** Worth another try: a server wasn't reached, or says "wait", as it does when it's busy. */
export function isConnectionFailure(error: unknown): boolean {
  const status = imRequestFailureStatus(error);
  if (status !== undefined) return status === 429 || (status >= 500 && status <= 599);
  if (error instanceof ImRequestTimeoutError) return true;
  if (!(error instanceof Error)) return false;
  return (
    ['TypeError', 'TimeoutError'].includes(error.name) || SIGNAL_FAILURES.includes(error.message)
  );
}
