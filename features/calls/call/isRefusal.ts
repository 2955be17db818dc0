import { imRequestFailureStatus } from '@/im/requests/requestRecovery';

/** The service has answered, and did not take it. */
export function isRefusal(error: unknown): boolean {
  const status = imRequestFailureStatus(error);
  return status !== undefined && !(status >= 500 && status < 600);
}
