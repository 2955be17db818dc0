import '@/ui/i18n/messages/messageRules';
import { AppBusinessError, HttpStatusError } from '@/api/http/errors';
import { imMessageSendPolicyErrorKey } from '@/im/model/sendPolicy';
import { imRequestFailureStatus } from '@/im/requests/requestRecovery';

export type CommunityFailure =
  | 'englishRequired'
  | 'recoveryUnavailable'
  | 'unavailable'
  | 'conflict'
  | 'rateLimited'
  | 'invalidInput'
  | 'requestFailed';

/** All these are codes of the service and statuses of its answers. */
const NO_ACCESS = [40001, 40004, 50000, 50001, 50004, 401, 403, 404];
/** The first that fits counts. */
const KINDS: readonly (readonly [CommunityFailure, readonly number[]])[] = [
  ['unavailable', NO_ACCESS],
  ['conflict', [40005, 409]],
  ['rateLimited', [40006, 40008, 429]],
  ['invalidInput', [40002, 40003, 422]],
];

const REFUSAL_CODES = [40001, 40002, 40003, 40004, 40005, 40006, 40008, 50000, 50001];
const REFUSAL_STATUSES = [400, 401, 403, 404, 409, 422, 429];

/** What a group's service means by a refusal. */
export function classifyCommunityFailure(error: unknown): CommunityFailure {
  if (imMessageSendPolicyErrorKey(error)) return 'englishRequired';
  if (error instanceof Error && error.message.startsWith('COMMUNITY_PENDING_')) {
    return 'recoveryUnavailable';
  }
  return KINDS.find(([, numbers]) => hasNumber(error, numbers))?.[0] ?? 'requestFailed';
}

/** Whether the user may not, or no longer, see what they asked for. */
export function isAccessRefused(error: unknown): boolean {
  return hasNumber(error, NO_ACCESS);
}

function hasNumber(error: unknown, numbers: readonly number[]): boolean {
  const code = error instanceof AppBusinessError ? error.code : 0;
  return numbers.includes(code) || numbers.includes(imRequestFailureStatus(error) ?? 0);
}

/** Whether the service has surely not carried out a change; after any other failure it has to be asked. */
export function isDefiniteCommunityRejection(error: unknown): boolean {
  if (imMessageSendPolicyErrorKey(error)) return true;
  if (error instanceof AppBusinessError) return REFUSAL_CODES.includes(error.code);
  return error instanceof HttpStatusError && REFUSAL_STATUSES.includes(error.status);
}
