import { isRecord } from '@/api/isRecord';
import type { JsonObject } from '@/wallet/db/columns';

/** Notes the block in a record's `ext`; without a number, the one noted before stays. */
export function mergeConfirmationExt(ext: JsonObject, blockNumber?: bigint | string): JsonObject {
  const known = isRecord(ext.confirmation) ? ext.confirmation : {};
  const knownNumber = typeof known.blockNumber === 'string' ? known.blockNumber : undefined;
  return {
    ...ext,
    confirmation: { ...known, blockNumber: blockNumber?.toString() ?? knownNumber },
  };
}
