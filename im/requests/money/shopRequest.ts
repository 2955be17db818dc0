import { AppBusinessError, HttpStatusError } from '@/api/http/errors';
import { shopRequestDefinitelyRejected } from '@/im/model/money/shopRules';
import { type ImRequestOptions, imRequest } from '../imRequest';
import { captureImRequestIdentity, type ImRequestScope } from '../requestIdentity';
import { IM_ROOT } from '../requestPath';

/** Whose shop it is; its guard also throws when the caller's wallet has changed. */
export interface ShopScope extends ImRequestScope {
  readonly userId: string;
}

/** A refusal by the shop; its message is the code. */
export class ShopRequestError extends Error {
  override readonly name = 'ShopRequestError';

  constructor(
    readonly code: string,
    /** Of HTTP. */
    readonly status: number,
    readonly original: unknown,
  ) {
    super(code);
  }

  /** Proves that the request wasn't carried out, and won't be. */
  get definitelyRejected(): boolean {
    return shopRequestDefinitelyRejected(this.status, this.code);
  }
}

const SHOP = `${IM_ROOT}/shop`;

/** One call of the shop, for the very user whom the scope names. */
export async function callShop(
  scope: ShopScope,
  path: string,
  options: Pick<ImRequestOptions, 'method' | 'json' | 'searchParams'> = {},
): Promise<unknown> {
  const identity = captureImRequestIdentity(SHOP);
  const requireCurrent = () => {
    scope.requireCurrent();
    identity.requireCurrent();
  };
  scope.requireCurrent();
  if (!scope.userId || scope.userId !== identity.uid) throw new Error('NATIVE_IM_IDENTITY_STALE');
  const reply = await shopRequest(SHOP + path, { ...options, beforeSend: requireCurrent });
  requireCurrent();
  return reply;
}

async function shopRequest(path: string, options: ImRequestOptions): Promise<unknown> {
  try {
    return await imRequest(path, options);
  } catch (error) {
    if (error instanceof AppBusinessError) {
      const status = error.httpContext.httpStatus ?? error.code;
      throw new ShopRequestError(error.message, status, error);
    }
    if (error instanceof HttpStatusError) {
      throw new ShopRequestError('SHOP_REQUEST_FAILED', error.status, error);
    }
    throw error;
  }
}
