/*
 * Keeps card requests in secure storage, so that one whose answer got lost can be read back and
 * looked up under the same id. A scope becomes one owner text, which is hashed into a key for each
 * kind of request. `createStore` puts reading, saving and clearing of that key behind one
 * interface, and saving again replaces what the key held. The paid store adds payment data under a
 * separate key for each request id, which clearing the request leaves alone.
 */
import { v4 } from 'uuid';
import { platformCrypto } from '@/platform/crypto/crypto';
import { secureStore } from '@/platform/secure-store/secureStore';
import {
  parseFreeRequest,
  parseNetworkRequest,
  parsePaidRequest,
  type UCardFreeRequest,
  type UCardNetworkRequest,
  type UCardPaidRequest,
} from '../records/requests';
import { id, record, string } from '../records/values';
import { digest, writeSecurely } from './secureItems';

/** One request of its kind for each owner, kept until its outcome is known. */
export interface UCardRequestStore<Request> {
  newId: () => string;
  readRequest: () => Promise<Request | null>;
  /** Resolves once the request can be read back: only then may it be sent. */
  saveRequest: (request: Request) => Promise<void>;
  clearRequest: () => Promise<void>;
}

/** Keeps beside the request what its order's payment carries, by request id and for good. */
export interface UCardIntentStore extends UCardRequestStore<UCardPaidRequest> {
  saveData: (requestId: string, data: string) => Promise<void>;
  readData: (requestId: string) => Promise<string | null>;
}

export interface UCardStores {
  paid: UCardIntentStore;
  free: UCardRequestStore<UCardFreeRequest>;
  network: UCardRequestStore<UCardNetworkRequest>;
}

/** The requests of a service's user with one account. */
export function openUCardStores(scope: {
  baseUrl: string;
  userId: number;
  address: string;
}): UCardStores {
  // Lower case lets every spelling of an address open the same items. The JSON array keeps the
  // parts apart, so that two scopes can't run together into one text.
  const owner = JSON.stringify([scope.baseUrl, scope.userId, scope.address.toLowerCase()]);
  return {
    paid: ucardIntentStore(owner),
    free: ucardFreeIntentStore(owner),
    network: ucardNetworkIntentStore(owner),
  };
}

export function ucardIntentStore(owner: string): UCardIntentStore {
  const dataKey = (requestId: string) => `${requestKey('paid', owner)}_${id(requestId)}`;
  return {
    ...createStore('paid', owner, parsePaidRequest),
    saveData: (requestId, data) => writeSecurely(dataKey(requestId), { data }),
    readData: async (requestId) => {
      const text = await secureStore.get(dataKey(requestId));
      // Null means that nothing was saved. An item that is there but malformed throws, so it can't
      // pass for a missing one.
      return text === null ? null : string(record(JSON.parse(text)).data, 1024);
    },
  };
}

export function ucardFreeIntentStore(owner: string): UCardRequestStore<UCardFreeRequest> {
  return createStore('free', owner, parseFreeRequest);
}

export function ucardNetworkIntentStore(owner: string): UCardRequestStore<UCardNetworkRequest> {
  return createStore('network', owner, parseNetworkRequest);
}

function createStore<Request extends object>(
  kind: string,
  owner: string,
  parse: (value: unknown) => Request,
): UCardRequestStore<Request> {
  const key = requestKey(kind, owner);
  return {
    // "uc-" and the 36 characters of a UUID make 39, within the 8 to 64 that `id` accepts when
    // `dataKey` checks them.
    newId: () => `uc-${v4({ random: platformCrypto.randomBytes(16) })}`,
    readRequest: async () => {
      const text = await secureStore.get(key);
      return text === null ? null : parse(JSON.parse(text));
    },
    // Parsing first refuses a request before it reaches the storage, where it would fail at the
    // next read.
    saveRequest: async (request) => writeSecurely(key, parse(request)),
    clearRequest: () => secureStore.remove(key),
  };
}

function requestKey(kind: string, owner: string): string {
  // Another prefix, kind or order of the owner's parts would give other keys, and requests already
  // kept would no longer be found.
  return `ucard_intent_v1_${kind}_${digest(owner)}`;
}
