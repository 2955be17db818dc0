import { ApiCode, ApiRefusal } from '../wallet-core/envelope';

/** The card service says why in a word of its own. */
export function cardRefusal(reason: string, more: object = {}): ApiRefusal {
  return new ApiRefusal(409, ApiCode.refused, reason, { reason, ...more });
}
