import { AppBusinessError, HttpStatusError } from '@/api/http/errors';
import { type ImRequestOptions, imRequest } from '../imRequest';
import { captureImRequestIdentity, type ImRequestScope } from '../requestIdentity';
import { IM_ROOT } from '../requestPath';

/** For whom money is asked about and moved. */
export interface MoneyScope extends Pick<ImRequestScope, 'requireCurrent'> {
  readonly userId: string;
}

/** A refusal by the service; its message is the code. */
export class RedPacketApiError extends Error {
  override readonly name = 'RedPacketApiError';

  constructor(
    readonly code: string,
    /** Of HTTP, where there was one. */
    readonly status: number,
  ) {
    super(code);
  }
}

const CODE = /^(RED_PACKET|SOCIAL_WALLET)_[A-Z_]+$/;

/** One call about packets or the social wallet, for the very user whom the scope names. */
export async function requestMoney(
  scope: MoneyScope,
  path: string,
  options: Pick<ImRequestOptions, 'method' | 'json'> = {},
): Promise<unknown> {
  scope.requireCurrent();
  const identity = captureImRequestIdentity(`${IM_ROOT}/red-packets`);
  if (!scope.userId || scope.userId !== identity.uid) throw new Error('NATIVE_IM_IDENTITY_STALE');
  const requireCurrent = () => {
    scope.requireCurrent();
    identity.requireCurrent();
  };
  try {
    return await imRequest(`${IM_ROOT}/${path}`, { ...options, beforeSend: requireCurrent });
  } catch (error) {
    throw toMoneyError(error);
  } finally {
    // An answer that comes too late fails with the reason for that, whatever it says.
    requireCurrent();
  }
}

function toMoneyError(error: unknown): unknown {
  if (error instanceof AppBusinessError) {
    const { message, code, httpContext } = error;
    const known = CODE.test(message) ? message : 'RED_PACKET_REQUEST_FAILED';
    return new RedPacketApiError(known, httpContext.httpStatus ?? code);
  }
  return error instanceof HttpStatusError
    ? new RedPacketApiError('RED_PACKET_REQUEST_FAILED', error.status)
    : error;
}
