/*
 * Reads two paged lists into the view: packets given or taken, and the wallet's activities. Page 1
 * starts a list anew, and a later page is taken only if it directly follows the last one shown.
 * `drop` empties both lists and remembers which one was there, so that a later `restore` can read
 * its first page again.
 */
import type { RedPacketHistoryView } from '@/im/model/money/redPacketRecords';
import type { RedPacketOperations } from './imRedPacketsController';
import { type EnterView, NO_HISTORY, NO_LEDGER, type RedPacketCore } from './redPacketCore';

interface PacketLists extends Pick<RedPacketOperations, 'loadHistory' | 'more' | 'loadActivities'> {
  /** The lists were made for an account that may do other things now. */
  drop: () => void;
  /** Reads again what the user was looking at when it was dropped. */
  restore: () => void;
}

/** The packets that were given and taken, and what has happened to the wallet's money. */
export function createPacketLists(core: RedPacketCore, enter: EnterView): PacketLists {
  const { view, show } = core;
  let dropped: 'history' | 'ledger' | null = null;

  const readHistory = (history: RedPacketHistoryView, page: number) =>
    core.run(async (operation) => {
      const { packets, hasMore } = await operation.openApi().listPackets(history, page);
      const earlier = page === 1 ? [] : view().records;
      const records = joinPages(earlier, packets);
      operation.show({ records, hasMore, historyPage: page });
    });

  const loadActivities = async (page = 1) => {
    const { activities: loaded, activityPage } = view();
    // With page 2 shown and more to come, 3 passes and 4 is ignored.
    const isNext = page === activityPage + 1 && loaded?.hasMore;
    if (page !== 1 && !isNext) return;
    await core.run(async (operation) => {
      // Inside the operation, so a call that `run` turns away leaves the list as it was.
      if (page === 1) show(NO_LEDGER);
      const { activities, hasMore } = await operation.openApi().listActivities(page);
      const earlier = page === 1 ? [] : (loaded?.activities ?? []);
      const all = { activities: joinPages(earlier, activities), hasMore };
      operation.show({ activities: all, activityPage: page });
    });
  };

  const loadHistory = async (history: RedPacketHistoryView, page = 1) => {
    // `enter` changes the view before `run` could refuse, which would leave an emptied list that
    // nobody fills.
    if (core.isRunning()) return;
    const { historyPage, hasMore, history: shown } = view();
    const isNext = history === shown && page === historyPage + 1 && hasMore;
    if (page !== 1 && !isNext) return;
    enter({ history, ...(page === 1 && NO_HISTORY) });
    await readHistory(history, page);
  };

  return {
    loadHistory,
    loadActivities,
    more: async () => {
      const { history, historyPage } = view();
      if (history) await loadHistory(history, historyPage + 1);
    },
    drop: () => {
      const { history, activities } = view();
      // A second drop finds `activities` already null and keeps the earlier 'ledger'.
      if (history) dropped = 'history';
      else if (activities) dropped = 'ledger';
      show({ ...NO_HISTORY, ...NO_LEDGER });
    },
    restore: () => {
      // While something runs, `dropped` stays set for a later call.
      if (!dropped || core.isRunning()) return;
      const { open, history, walletOpen } = view();
      if (open && history) void readHistory(history, 1);
      else if (open && walletOpen && dropped === 'ledger') void loadActivities();
      dropped = null;
    },
  };
}

/** What has come in since pushes some rows to the next page; one with nothing else can't follow. */
function joinPages<Item extends { id: string }>(
  earlier: readonly Item[],
  page: readonly Item[],
): readonly Item[] {
  const known = new Set(earlier.map(({ id }) => id));
  const added = page.filter(({ id }) => !known.has(id));
  // After a, b, c, a page of c, d adds just d; a page of c alone throws, and an empty one changes
  // nothing.
  if (page.length > 0 && added.length === 0) throw new Error('SOCIAL_WALLET_INVALID_RESPONSE');
  return [...earlier, ...added];
}
