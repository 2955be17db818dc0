/*
 * Loads the withdrawal history page by page and asks for the current status of single entries.
 * Page loads exclude one another, whereas checks of different entries may run side by side. A
 * checked order goes to `onOrder` and into the listed entry, if there is one.
 */
import { useEffect, useRef, useState } from 'react';
import type { WithdrawalClient } from '../openPelvastraWithdrawalClient';
import type { WithdrawalEntry } from '../readWithdrawalHistory';
import type { WithdrawalOrder } from '../withdrawalRecords';

type Phase = 'initial' | 'refresh' | 'more';

interface HistoryState {
  entries: WithdrawalEntry[];
  /**
   * Absent when the service has named no further page.
   */
  nextCursor?: string;
  phase: Phase | null;
  /**
   * Tells `loadNext` what to repeat: after a failed first page or refresh it begins at the top,
   * after a failed 'more' it uses the same cursor again.
   */
  failedPhase: Phase | null;
}

/** Past withdrawals, page by page, and how single ones stand now. */
export function useWithdrawalHistory(
  client: WithdrawalClient,
  onOrder: (order: WithdrawalOrder) => void,
) {
  const [state, setState] = useState<HistoryState>({
    entries: [],
    phase: 'initial',
    failedPhase: null,
  });
  const [checking, setChecking] = useState<readonly string[]>([]);
  const [failedCheck, setFailedCheck] = useState<string | null>(null);
  // A ref, since it changes at once; a second call before the next render would still see the old
  // state.
  const isLoading = useRef(false);

  const load = async (phase: Phase, cursor?: string) => {
    if (isLoading.current) return;
    isLoading.current = true;
    setState((held) => ({ ...held, phase, failedPhase: null }));
    try {
      const { items, nextCursor } = await client.history(cursor);
      setState((held) => {
        const listed = new Set(held.entries.map((entry) => entry.partnerRequestNo));
        const added = items.filter((item) => !listed.has(item.partnerRequestNo));
        // Pages can overlap when new withdrawals shift them: held A, B and a page of B, C give A,
        // B, C. Without a cursor the page replaces the list.
        const entries = cursor ? [...held.entries, ...added] : items;
        return { entries, nextCursor, phase: null, failedPhase: null };
      });
    } catch {
      setState((held) => ({ ...held, phase: null, failedPhase: phase }));
    } finally {
      isLoading.current = false;
    }
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: another client has other withdrawals.
  useEffect(() => {
    void load('initial');
  }, [client]);

  const check = async ({ partnerRequestNo }: WithdrawalEntry) => {
    if (checking.includes(partnerRequestNo)) return;
    setChecking((held) => [...held, partnerRequestNo]);
    setFailedCheck(null);
    try {
      const order = await client.query(partnerRequestNo);
      onOrder(order);
      setState((held) => ({
        ...held,
        entries: held.entries.map((entry) =>
          entry.partnerRequestNo === partnerRequestNo ? { ...entry, order } : entry,
        ),
      }));
    } catch {
      setFailedCheck(partnerRequestNo);
    } finally {
      setChecking((held) => held.filter((requestNo) => requestNo !== partnerRequestNo));
    }
  };

  return {
    ...state,
    checking,
    failedCheck,
    check,
    forgetFailure: () => setFailedCheck(null),
    refresh: () => load('refresh'),
    loadNext: () =>
      state.failedPhase === 'initial' || state.failedPhase === 'refresh'
        ? load('refresh')
        : load('more', state.nextCursor),
  };
}
