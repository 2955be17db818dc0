import { AppBusinessError } from '@/api/http/errors';
import { imRequestFailureStatus } from '@/im/requests/requestRecovery';

const DENIED_CODES = [40001, 40004, 50000, 50001, 50004];
const DENIED_STATUSES = [401, 403, 404];
const RESTART_CODE = 40003;

/** What a failed read of a group's data means: no access, a list to be read anew, or just a failure. */
export function groupMemberReadFailure(error: unknown): 'denied' | 'restart' | 'retry' {
  const code = error instanceof AppBusinessError ? error.code : 0;
  const status = imRequestFailureStatus(error) ?? 0;
  if (DENIED_CODES.includes(code) || DENIED_STATUSES.includes(status)) return 'denied';
  return code === RESTART_CODE ? 'restart' : 'retry';
}
