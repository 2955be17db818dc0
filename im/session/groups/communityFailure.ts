import { AppBusinessError } from '@/api/http/errors';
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
