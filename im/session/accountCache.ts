/*
 * Ties the messaging store to the saved copy of one account. open() starts a read and subscribes
 * to the store; when the read is done, the values go into the store and cacheHydrated turns true.
 * From then on each change of the kept values goes to the local cache, until close() ends the
 * subscription. The account, the read under way and the values last handled are shared by these
 * steps, so close() has to come before the store is emptied and open() after it.
 */
import { shallow } from 'zustand/vanilla/shallow';
import type { ImAccountScope } from '../storage/snapshot/types';
import {
  readNativeImCache,
  repairNativeImCache,
  retryNativeImCacheWrite,
  saveNativeImCache,
} from '../storage/snapshotCache';
import { createLocalCache, type NativeImStoreValues, readLocalCache } from './localCache';
import type { NativeImStore } from './nativeImStore';
import type { NativeImWriter } from './nativeImWriter';

/** Fills the messaging store with what this phone has of the account, and keeps that up to date. */
export interface NativeImAccountCache {
  /** For a store that has just been emptied. */
  readonly open: (scope: ImAccountScope | undefined) => void;
  /** To be called before the store is emptied: what it holds is saved. */
  readonly close: () => void;
  /** Resolves once the store is filled. After a failure the next call reads again. */
  readonly whenFilled: () => Promise<void>;
}

const NOTHING_TO_READ = Promise.resolve();

export function createNativeImAccountCache(
  store: NativeImStore,
  writer: NativeImWriter,
): NativeImAccountCache {
  const cache = createLocalCache({ save: saveNativeImCache, retry: retryNativeImCacheWrite });
  let scope: ImAccountScope | undefined;
  // Undefined means that a read is due, at first or after a failure; a promise stands for a read
  // that is running or done.
  let filling: Promise<void> | undefined = NOTHING_TO_READ;
  // The values that were last filled in or passed on, so that other changes of the store cause no
  // save.
  let held: NativeImStoreValues | undefined;
  let end = () => {};

  function readStore(): NativeImStoreValues {
    const { messages, groups, privateConversations, profiles } = writer.getState();
    const conversations = writer.getSdkConversations();
    return { conversations, messages, groups, privateConversations, profiles };
  }

  function save(): void {
    // Before the store is filled it is empty or partial, and saving it would replace the good
    // copy.
    if (!scope || !writer.getState().cacheHydrated) return;
    const values = readStore();
    // Compares the five fields by identity, so a changed list has to be a new object to be
    // noticed.
    if (held && shallow(held, values)) return;
    held = values;
    cache.update(scope, values);
  }

  async function fill(account: ImAccountScope): Promise<void> {
    const ports = { read: readNativeImCache, repair: repairNativeImCache };
    const snapshot = await readLocalCache(ports, account);
    // The account was closed or changed during the read; its values must not land in another
    // account's store.
    if (account !== scope) return;
    writer.batch(() => {
      if (snapshot) {
        const { conversations, messages, groups, privateConversations, profiles } = snapshot;
        writer.setSdkConversations(conversations.filter(({ kind }) => kind !== 'private'));
        writer.setMessages(messages);
        writer.write({ groups, privateConversations, profiles });
      }
      // Set before cacheHydrated, so that the save which that write sets off finds nothing new and
      // doesn't write back what was just read.
      held = readStore();
      writer.write({ cacheHydrated: true });
    });
  }

  function whenFilled(): Promise<void> {
    if (filling || !scope) return filling ?? NOTHING_TO_READ;
    const mine = fill(scope);
    filling = mine;
    // The caller gets the original promise and still sees the failure; this handler also keeps the
    // unawaited read in open() from being an unhandled rejection.
    mine.catch(() => {
      // A later open() may have put another read here, which an old failure must not clear.
      if (filling === mine) filling = undefined;
    });
    return mine;
  }

  return {
    open: (next) => {
      scope = next;
      filling = next ? undefined : NOTHING_TO_READ;
      // Without an account there is nothing to wait for, so the store counts as hydrated at once.
      writer.write({ cacheHydrated: next === undefined });
      if (!next) return;
      const endWatch = cache.watch(next);
      const unsubscribe = store.subscribe(save);
      end = () => {
        unsubscribe();
        endWatch();
      };
      void whenFilled();
    },
    close: () => {
      // Ends the subscription before the caller empties the store, so the emptying isn't taken for
      // a change to save.
      end();
      end = () => {};
      scope = undefined;
      held = undefined;
    },
    whenFilled,
  };
}
