import { isAbortError } from '@/im/requests/abortError';
import type { ImGroupContextData } from '@/im/requests/groups/groupContext';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { delay } from '@/platform/clock/delay';
import { loadNativeImGroupContext } from './groupContext';

const GAP_MS = 1000;

/**
 * Asks the service, whatever is known. News of the group end each look that is under way: then it looks again,
 * as the caller can't go on without an answer.
 */
export async function readGroupNow(
  groupId: string,
  membershipScope: string,
  scope: ImRequestScope,
): Promise<ImGroupContextData> {
  for (;;) {
    try {
      return await loadNativeImGroupContext(groupId, membershipScope, scope, { force: true });
    } catch (error) {
      scope.requireCurrent();
      if (!isAbortError(error)) throw error;
    }
    await delay(GAP_MS);
  }
}
