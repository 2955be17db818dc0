/*
 * Answers whether stocks are open to the user: at once if the build is open to everybody,
 * otherwise by the phone's update ring if the build admits the internal ring. The ring is read on
 * mount, on ring events and when the app becomes active.
 */
import { useEffect, useState } from 'react';
import { appState } from '@/platform/app-state/appState';
import { getOtaRing, subscribeOtaUpdateCheck } from '../client-platform/otaRing';
import { isOpenToEverybody, isOpenToInternalRing } from './stockBuild';
import type { StockAccessState } from './stockMode';

/** Whether the user may trade stocks in production. */
export function useStockAccess(): StockAccessState {
  const isOpen = isOpenToEverybody();
  const ringAccess = useRingAccess(!isOpen && isOpenToInternalRing());
  return isOpen ? 'allowed' : ringAccess;
}

/** Follows the ring of updates that this phone gets. */
function useRingAccess(isAsked: boolean): StockAccessState {
  const [access, setAccess] = useState<StockAccessState>('pending');
  useEffect(() => {
    if (!isAsked) return;
    // Numbers the requests so that the newest wins: if request 1 answers after request 2 has
    // started, 1 is not 2 and its answer is ignored.
    let latest = 0;
    const refresh = async () => {
      latest += 1;
      const mine = latest;
      // A ring that can't be read counts as denied.
      const ring = await getOtaRing().catch(() => null);
      if (mine === latest) setAccess(ring === 'internal' ? 'allowed' : 'denied');
    };
    const askAnew = () => {
      setAccess('pending');
      void refresh();
    };
    askAnew();
    const endRequests = subscribeOtaUpdateCheck(({ type }) => {
      if (type === 'ring') askAnew();
    });
    const endReturns = appState.subscribe((status) => {
      // Keeps the current answer while asking, unlike askAnew, so returning to the app doesn't
      // flash back to pending.
      if (status === 'active') void refresh();
    });
    return () => {
      // Requests count from 1, so no answer still under way can match 0 and set state after
      // cleanup.
      latest = 0;
      endRequests();
      endReturns();
    };
  }, [isAsked]);
  return isAsked ? access : 'denied';
}
