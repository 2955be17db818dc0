/*
 * Passes a request from the native view to the attempt and returns each status to that view under
 * the request's id. A request that can't be read is answered with 'unavailable'.
 */
import type { RefObject } from 'react';
import type { StockWebViewHandle } from '@/platform/stock-web-view/types';
import { readAndroidPelvastraAction } from '../page/readPageRequest';
import type { StockPage } from './attemptState';
import type { StockActionStatus } from './types';

/** Hands a request that came through the native view to the attempt, and the answers back. */
export function answerNativeView(
  page: StockPage,
  view: RefObject<StockWebViewHandle | null>,
  event: { id: string; requestId: string },
): void {
  const handle = view.current;
  // An id that isn't 1 to 12 digits gets no answer at all.
  if (!handle?.completeAuthorization || !/^\d{1,12}$/.test(event.id)) return;
  const action = readAndroidPelvastraAction(event.requestId);
  // Bound to the view that asked: after a remount, answers are dropped.
  const isDocumentCurrent = () => view.current === handle;

  const reply = async (status: StockActionStatus) => {
    if (!isDocumentCurrent()) return;
    const isAcceptance = status === 'deposit_accepted' || status === 'withdraw_accepted';
    // Remembered before the wait, so that closeSheet can't close a sheet opened meanwhile. For
    // other statuses it is null and closeSheet does nothing.
    const sheet = isAcceptance ? page.getOpenSheet() : null;
    const closeSheet = () => {
      const isStillOpen = sheet !== null && page.getOpenSheet() === sheet;
      if (isStillOpen && sheet.kind !== 'authorization') sheet.request.close();
    };
    // Withdrawals of the profile form travel as deposits.
    const isTunnelled = status === 'withdraw_accepted' && page.mode !== 'embedded';
    const answer = isTunnelled ? 'deposit_accepted' : status;
    try {
      // Anything but true means that the acceptance didn't arrive, so its sheet closes.
      if ((await handle.completeAuthorization?.(event.id, answer)) !== true) closeSheet();
    } catch {
      closeSheet();
      if (action?.method !== 'openWithdraw') page.onFailure();
    }
  };
  if (action) page.ask({ action, reply: (status) => void reply(status), isDocumentCurrent });
  else void reply('unavailable');
}
