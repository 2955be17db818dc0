import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { secureStore } from '@/platform/secure-store/secureStore';
import { sha256Hex } from '@/wallet/signing/sha256Hex';
import {
  invalidWithdrawal,
  readWithdrawalOrder,
  readWithdrawalTerms,
  type WithdrawalOrder,
  type WithdrawalTerms,
} from './withdrawalRecords';

/** A withdrawal whose request has left the device: until it has ended there is no other. */
export interface PendingWithdrawal {
  terms: WithdrawalTerms;
  order?: WithdrawalOrder;
  /** When the service stops taking the request, in milliseconds since the epoch. */
  expires?: number;
}

export interface WithdrawalMarker {
  read: () => Promise<PendingWithdrawal | null>;
  write: (pending: PendingWithdrawal) => Promise<void>;
  remove: () => Promise<void>;
}

/** One for each API, account and wallet. `requireCurrent` runs around each access. */
export function openWithdrawalMarker(
  owner: { baseUrl: string; accountId: string; walletAddressId: string },
  requireCurrent: () => void,
): WithdrawalMarker {
  const identity = JSON.stringify([owner.baseUrl, owner.accountId, owner.walletAddressId]);
  const key = `pelvastra.withdrawal.v1.${sha256Hex(identity)}`;
  return {
    read: async () => {
      requireCurrent();
      const text = await secureStore.get(key);
      requireCurrent();
      return text === null ? null : parse(text);
    },
    write: async (pending) => {
      requireCurrent();
      const text = toText(pending);
      // The service tells the order anew.
      await (pending.order ? secureStore.setWhileRunning(key, text) : secureStore.set(key, text));
      if ((await secureStore.get(key)) !== text) throw invalidWithdrawal();
      requireCurrent();
    },
    remove: () => secureStore.remove(key),
  };
}

function parse(text: string): PendingWithdrawal {
  const stored = parseJson(text);
  if (!isRecord(stored)) throw invalidWithdrawal();
  // The first versions kept the bare terms.
  const terms = readWithdrawalTerms(stored.terms ?? stored);
  const { order, expires } = stored;
  return {
    terms,
    ...(order !== undefined && { order: readWithdrawalOrder(order, terms.partnerRequestNo) }),
    ...(typeof expires === 'number' && { expires }),
  };
}

function toText({ terms, order, expires }: PendingWithdrawal): string {
  const { withdrawStatus } = order ?? {};
  const storedOrder = order && {
    ...order,
    withdrawStatus: withdrawStatus === undefined ? undefined : String(withdrawStatus),
  };
  return JSON.stringify({ terms, order: storedOrder, expires });
}
