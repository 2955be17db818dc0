/*
 * Keeps the pages read for one owner and group in a store, and decides when to ask for another.
 * The screen reports its wishes through follow, which starts a load when the held page won't do;
 * refresh and loadMore do nothing until a readable need is known. One load runs at a time, and its
 * answer counts only while `running` still points to it. Results, phases and failures reach the
 * screen through the store alone.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { isAuthError } from '@/api/wallet-core/errors';
import { renewRefusedSession } from '@/payments/funds/renewRefusedSession';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { fetchUCardOrderHistory, type UCardOrderGroup } from '../api/orderRequests';
import type { UCardAccess } from '../api/ucardRequest';
import { ucardDisplayFailureReason } from '../records/failures';
import { type MergedPage, mergePages, servesGroup } from './orderGroups';

export interface OrderHistorySnapshot {
  /** Whose orders these are. */
  owner: string;
  group: UCardOrderGroup;
  page: MergedPage | null;
  phase: 'first' | 'more' | 'idle';
  error: string | null;
}

/** What the screen wants to see now. */
export interface OrderHistoryNeed {
  owner: string;
  group: UCardOrderGroup;
  /** The screen shows orders, the app is in front, and someone is signed in. */
  isReadable: boolean;
  /** Only counts are shown: any page that was read will do. */
  badgeOnly: boolean;
  funds: TicketFunds;
}

export interface OrderHistory {
  store: StoreApi<OrderHistorySnapshot>;
  follow: (need: OrderHistoryNeed) => void;
  stop: () => void;
  refresh: () => void;
  loadMore: () => void;
}

/** A change of these may ask for another page. */
const FOLLOWED = ['owner', 'group', 'isReadable', 'badgeOnly'] as const;
/**
 * Matched by message text. The first is thrown by requireRunning below, so both places must change
 * together.
 */
const SCOPE_CHANGES = ['UCARD_SCOPE_CHANGED', 'TICKET_FUNDS_SCOPE_CHANGED'];

/** Reads the orders of one group at a time; what arrives for another owner or group is dropped. */
export function createOrderHistory(): OrderHistory {
  const store = createStore<OrderHistorySnapshot>(() => ({
    owner: '',
    group: 'active',
    page: null,
    phase: 'idle',
    error: null,
  }));
  let need: OrderHistoryNeed | null = null;
  // Compared by identity. Setting it to null abandons the load without cancelling its request.
  let running: Pick<OrderHistoryNeed, 'owner' | 'group'> | null = null;

  const load = async (wantsMore: boolean) => {
    // A call during a running load is ignored, not queued.
    if (!need?.isReadable || running) return;
    const { owner, group, funds } = need;
    const shown = store.getState();
    // A reload keeps the same owner's page on show; another owner's page goes at once.
    let page = shown.owner === owner ? shown.page : null;
    const earlier = wantsMore && page && servesGroup(page, group) ? page : null;
    // With pages 1 and 2 read and nextPage 3, loadMore asks for 3. With no next page, or a page of
    // another group, it ends here.
    const number = wantsMore ? earlier?.nextPage : 1;
    if (!number) return;

    const run = { owner, group };
    running = run;
    const requireRunning = () => {
      if (running !== run) throw new Error('UCARD_SCOPE_CHANGED');
    };
    // Reads `page` when called, so `page` must be assigned before publishing.
    const publish = (change: Pick<OrderHistorySnapshot, 'phase' | 'error'>) =>
      store.setState({ owner, group, page, ...change });
    publish({ phase: wantsMore ? 'more' : 'first', error: null });
    try {
      const access = accessOf(funds, requireRunning);
      const next = await fetchUCardOrderHistory(access, group, number);
      // The scope may have changed during the wait; this throws before the page is replaced.
      access.requireCurrent();
      page = earlier ? mergePages(earlier, next) : next;
      // Ungrouped orders may need more than one page to fill a group, so a first load reads two.
      // Page 1 is shown meanwhile, and if page 2 fails it stays, with nextPage still 2 for a
      // retry.
      if (!earlier && next.mode === 'legacy' && next.nextPage) {
        publish({ phase: 'more', error: null });
        const second = await fetchUCardOrderHistory(access, group, next.nextPage);
        access.requireCurrent();
        page = mergePages(next, second);
      }
      publish({ phase: 'idle', error: null });
    } catch (error) {
      const isStale = error instanceof Error && SCOPE_CHANGES.includes(error.message);
      // An abandoned load leaves the store to its successor.
      if (running !== run || isStale) return;
      captureError(error, { module: 'ucard', action: 'readOrderHistory' });
      publish({ phase: 'idle', error: ucardDisplayFailureReason(error) });
      if (isAuthError(error)) renewRefusedSession(funds);
    } finally {
      // A late, abandoned load must not clear the mark of the one that replaced it.
      if (running === run) running = null;
    }
  };

  return {
    store,

    follow: (next) => {
      const last = need;
      need = next;
      // Equal needs end here, so a failed load isn't repeated at each render. The new funds are
      // kept all the same.
      if (last && FOLLOWED.every((key) => last[key] === next[key])) return;
      const isOther = running?.owner !== next.owner || running.group !== next.group;
      if (!next.isReadable || isOther) running = null;
      if (!next.isReadable) return;
      const { owner, group, page } = store.getState();
      const held = owner === next.owner ? page : null;
      const isChanged = !last?.isReadable || last.owner !== next.owner;
      if (!isChanged && next.badgeOnly && held) return;
      // A new owner or a return to readable reloads even if a page is held.
      if (isChanged || !held || !servesGroup(held, next.group)) void load(false);
      else if (group !== next.group) {
        // The held page already serves this group, so only the label changes and the other group's
        // phase and error are cleared.
        store.setState({ group: next.group, phase: 'idle', error: null });
      }
    },

    // The next follow finds no earlier need and therefore reads afresh.
    stop: () => {
      need = null;
      running = null;
    },
    refresh: () => void load(false),
    loadMore: () => void load(true),
  };
}

function accessOf(funds: TicketFunds, requireRunning: () => void): UCardAccess {
  const scope = funds.scopeForCurrent();
  return {
    baseUrl: scope.baseUrl,
    accessToken: funds.session?.accessToken ?? '',
    requireCurrent: () => {
      scope.requireCurrent();
      requireRunning();
    },
  };
}
