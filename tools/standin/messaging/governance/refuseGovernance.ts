import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';

/** The app knows the reason by its code. */
export function refuseGovernance(code: string): never {
  throw new ApiRefusal(409, ApiCode.refused, `GOV_${code}`);
}

export function refuseUnknown(): never {
  throw new ApiRefusal(404, ApiCode.missing, 'GOV_NOT_FOUND');
}
