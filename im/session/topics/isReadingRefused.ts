import { AppBusinessError } from '@/api/http/errors';
import { imRequestFailureStatus } from '@/im/requests/requestRecovery';
import { classifyCommunityFailure } from '../groups/communityFailure';

const LOGIN_CODE = 50000;
const LOGIN_STATUS = 401;

/** Whether the service keeps the user out of what they asked for. A lapsed login says nothing about that. */
export function isReadingRefused(error: unknown): boolean {
  const isLogin =
    imRequestFailureStatus(error) === LOGIN_STATUS ||
    (error instanceof AppBusinessError && error.code === LOGIN_CODE);
  return !isLogin && classifyCommunityFailure(error) === 'unavailable';
}
