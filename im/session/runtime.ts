/*
 * Wires the parts of a messaging account around one shared writer and decides when an account
 * starts, gives way to another and ends. `follow` takes each identity state, and a change of
 * status, cache scope or wallet session goes to `turnover` with the functions that start the
 * account and open the bootstrap. `start` puts the operations into the store and sets the watchers
 * going; the function it gives stops them and resets the account. `path` and `identity` are held
 * outside the store and read through functions, so that long-lived parts see the latest values.
 */
import {
  getWalletCoreSessionScope,
  type WalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { canBootstrapNativeIm } from '../model/walletIdentity';
import { startImCapabilities } from '../requests/capabilities';
import type { ImAccountScope } from '../storage/snapshot/types';
import { createNativeImAccountCache } from './accountCache';
import { nativeImIdentityError, startNativeImAccount } from './accountLifecycle';
import {
  createNativeImActivationFlow,
  type NativeImActivationFlow,
} from './activation/activationFlow';
import { activeConversationKey } from './activeConversation';
import { createNativeImBusinessInbox } from './alerts/businessInbox';
import { createNativeImBootstrap } from './bootstrap';
import { createNativeImProfileActions } from './caches/profileActions';
import { createNativeImProfileHydration } from './caches/profileHydration';
import { createNativeImChats, type NativeImChats } from './chatOperations';
import { keepDirectoriesInSync } from './groups/directorySync';
import { followGroupContexts } from './groups/followGroupContexts';
import { readNativeImGroupContext } from './groups/groupContext';
import type {
  NativeImWalletIdentity,
  NativeImWalletIdentityState,
} from './identity/walletIdentity';
import { createNativeImIncoming } from './incoming';
import type { NativeImState } from './nativeImState';
import type { NativeImStore } from './nativeImStore';
import { createNativeImWriter } from './nativeImWriter';
import { keepNativeImPresence } from './presenceLease';
import { keepReconnecting } from './reconnect';
import { createNativeImRefresh } from './refresh';
import { subscribeRegainMessages } from './regainMessages';
import { watchTopicAccess } from './topics/watchTopicAccess';
import { turnover } from './turnover';
import { createNativeImUnreadCounter } from './unread/unreadCounter';

/**
 * What decides whether messaging can run, plus `retry`, with which a failed identity lookup can be
 * repeated from here.
 */
export type FollowedIdentity = Pick<
  NativeImWalletIdentityState,
  'status' | 'errorCode' | 'identity' | 'cacheScope' | 'requestUid' | 'credentialModalOpen'
> &
  Pick<NativeImWalletIdentity, 'retry'>;

type Profiles = NativeImState['profiles'];

/** All that runs for the messaging account, behind its store. */
export interface NativeImRuntime {
  readonly activation: NativeImActivationFlow;
  /** Gives the function that ends it. */
  readonly start: () => () => void;
  /** Takes each state of the identity; `access` is what screens may know of it, and do with it. */
  readonly follow: (identity: FollowedIdentity, access: Partial<NativeImState>) => void;
  readonly setPath: (path: string) => void;
  readonly changeProfiles: (update: (held: Profiles) => Profiles) => void;
  readonly setLegacyHistory: NativeImChats['setLegacyHistory'];
  /** What is unread in the app's message center, which lies outside messaging. */
  readonly setAnnouncements: (count: number) => void;
}

export function createNativeImRuntime(
  store: NativeImStore,
  announceRestored: (uid: string) => void,
): NativeImRuntime {
  const writer = createNativeImWriter(store);
  const cache = createNativeImAccountCache(store, writer);
  // `open` and `refresh` are kept from the store's operations: one belongs to the start of an
  // account, the other to incoming messages.
  const {
    open: openInbox,
    refresh: refreshInbox,
    ...inboxOperations
  } = createNativeImBusinessInbox(writer);
  let path = '';
  let identity: FollowedIdentity | undefined;
  let walletScope: WalletCoreSessionScope | undefined;

  const activation = createNativeImActivationFlow({
    // `bootstrap` is declared further down. The arrow reads it only when called, so the activation
    // flow must not connect while it is being created.
    connect: () => bootstrap.connect(true),
    announceRestored,
  });
  const chats = createNativeImChats(store, writer);
  const receive = createNativeImIncoming({
    writer,
    inbox: { refresh: refreshInbox },
    readRejoinedGroup: chats.readRejoinedGroup,
    // Read at each call, since the account can change while this receiver lives on.
    accountScope: () => identity?.cacheScope ?? undefined,
  });
  const bootstrap = createNativeImBootstrap({ writer, cache, activation, receive });
  const unread = createNativeImUnreadCounter(store, writer);
  const { refreshGroups, ...refreshOperations } = createNativeImRefresh(writer, bootstrap.connect);
  const operations: Partial<NativeImState> = {
    ...refreshOperations,
    ...inboxOperations,
    ...chats.operations,
    ...createNativeImProfileActions(writer),
    hydrateProfiles: createNativeImProfileHydration(writer),
    refreshUnreadSummary: unread.refreshUnreadSummary,
  };

  // The old cache is closed before the state changes hands, and the new one opens last, when
  // state, activation and inbox belong to the new scope. An undefined scope takes the same steps,
  // which is how an account is left without a successor.
  function startAccount(next: FollowedIdentity, scope: ImAccountScope | undefined): void {
    cache.close();
    startNativeImAccount(writer, next.status, scope);
    activation.setOwner(scope);
    openInbox(scope?.accountId);
    cache.open(scope);
  }

  // If the identity itself could not be found out, there is nothing to connect with, so that
  // lookup is repeated and its outcome comes back through `follow`. The `false` sets this
  // automatic try apart from the `true` that `regainMessages` passes.
  function reconnect(): void {
    if (identity?.status === 'error' && identity.errorCode === 'identity-unavailable') {
      identity.retry();
    } else bootstrap.connect(false);
  }

  return {
    activation,
    setAnnouncements: unread.setAnnouncements,
    setLegacyHistory: chats.setLegacyHistory,
    changeProfiles: (update) => writer.write(({ profiles }) => ({ profiles: update(profiles) })),
    setPath: (next) => {
      path = next;
      writer.setActiveConversation(activeConversationKey(next));
    },

    follow: (next, access) =>
      writer.batch(() => {
        const last = identity;
        const session = getWalletCoreSessionScope();
        // At the first call `last` is undefined, so the status differs and the next test, which
        // reads `last` unchecked, isn't reached. Scopes are compared with `!==`: a new object with
        // equal contents counts as a change.
        const isOther =
          next.status !== last?.status ||
          next.cacheScope !== last.cacheScope ||
          session !== walletScope;
        // Set before the turnover, because what starts there may ask for the account scope, which
        // is read from `identity`.
        identity = next;
        walletScope = session;
        writer.write(access);
        if (isOther) {
          turnover({
            socialUid: next.requestUid,
            walletScope: session,
            accountScope: next.cacheScope ?? undefined,
            startAccount: (scope) => startAccount(next, scope),
            bootstrap: (scope) =>
              bootstrap.open(
                next.status === 'ready' && canBootstrapNativeIm(next.identity?.address, scope),
              ),
          });
        }
        // A status that stays `error` while its code changes rewrites the error and leaves the
        // account running. `isOther` has to come first, as it is true whenever `last` is
        // undefined. The write follows the turnover, so the identity's error is the one that
        // remains.
        if (isOther || next.errorCode !== last.errorCode) {
          writer.write({ error: nativeImIdentityError(next.status, next.errorCode, session) });
        }
      }),

    start: () => {
      writer.write(operations);
      const ends = [
        startImCapabilities(),
        watchTopicAccess(writer),
        followGroupContexts(writer, refreshGroups),
        subscribeRegainMessages(() => {
          // When connected, the wish is already met, and connecting again would only interrupt.
          if (writer.getState().connection !== 'connected') bootstrap.connect(true);
        }),
        unread.start(),
        chats.start(),
        keepNativeImPresence(store),
        keepDirectoriesInSync(store, {
          getAccountId: () => identity?.cacheScope?.accountId,
          getPath: () => path,
          isGroupFresh: (scope) => readNativeImGroupContext(scope)?.fresh === true,
          refreshGroups,
        }),
        keepReconnecting(store, () => identity?.credentialModalOpen === true, reconnect),
      ];
      // The watchers end first, so that they don't react to the reset. The cache is closed before
      // the state goes back to `resolving`, which keeps the reset out of it. With `identity`
      // undefined, the next `follow` counts as a change and starts the account anew.
      return () => {
        for (const end of ends) end();
        cache.close();
        identity = undefined;
        bootstrap.open(false);
        startNativeImAccount(writer, 'resolving', undefined);
      };
    },
  };
}
