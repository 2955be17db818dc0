import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';

/** The app knows the reason by its code. */
export function refuseMoney(code: string, status = 409): never {
  throw new ApiRefusal(status, ApiCode.refused, code);
}
