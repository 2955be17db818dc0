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

/** By the service's code or the answer's status; the first that fits counts. */
const KINDS: readonly (readonly [CommunityFailure, readonly number[]])[] = [
  ['unavailable', [40001, 40004, 50000, 50001, 50004, 401, 403, 404]],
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
  const code = error instanceof AppBusinessError ? error.code : undefined;
  const signs = [code, imRequestFailureStatus(error)];
  const [kind] =
    KINDS.find(([, numbers]) => signs.some((sign) => numbers.includes(sign ?? 0))) ?? [];
  return kind ?? 'requestFailed';
}

/** Whether the service has surely not carried out a change; after any other failure it has to be asked. */
export function isDefiniteCommunityRejection(error: unknown): boolean {
  if (imMessageSendPolicyErrorKey(error)) return true;
  if (error instanceof AppBusinessError) return REFUSAL_CODES.includes(error.code);
  return error instanceof HttpStatusError && REFUSAL_STATUSES.includes(error.status);
}
