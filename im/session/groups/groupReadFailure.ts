import { AppBusinessError } from '@/api/http/errors';
import { isAccessRefused } from './communityFailure';

const RESTART_CODE = 40003;

/** What a failed read of a group's data means: no access, a list to be read anew, or just a failure. */
export function groupMemberReadFailure(error: unknown): 'denied' | 'restart' | 'retry' {
  if (isAccessRefused(error)) return 'denied';
  return error instanceof AppBusinessError && error.code === RESTART_CODE ? 'restart' : 'retry';
}
