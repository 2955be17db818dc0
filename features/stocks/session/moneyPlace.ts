/*
 * Takes a sheet place for a money request and answers the page in two steps: the accepted status
 * when the sheet reports itself displayed, then whatever findClosedReply yields when it closes.
 */
import type { AppStatus } from '@/platform/app-state/types';
import { clock } from '@/platform/clock/clock';
import { STOCK_WITHDRAW_OPEN_MS } from '../withdrawal/withdrawalHint';
import type { SheetPlaces } from './sheetPlace';
import type { AskingPage, PageQuestion, StockActionStatus } from './types';

/** The sheet must be on screen before the page gives up. */
const OPENING_MS = STOCK_WITHDRAW_OPEN_MS - 600;

interface MoneyRules {
  scopeCode: string;
  accepted: StockActionStatus;
  findClosedReply: (wasDisplayed: boolean) => StockActionStatus | undefined;
  isAway: (status: AppStatus) => boolean;
}

/** Deposits and withdrawals: the page's request is accepted once their sheet is on screen. */
export function takeMoneyPlace(
  places: SheetPlaces,
  page: AskingPage,
  { reply, isDocumentCurrent }: PageQuestion,
  { scopeCode, accepted, findClosedReply, isAway }: MoneyRules,
) {
  const deadline = clock.monotonicNow() + OPENING_MS;
  let wasDisplayed = false;
  // Once displayed, the sheet no longer depends on the document that asked, only on the page being
  // held.
  const isAsked = () => page.isHeld() && (wasDisplayed || isDocumentCurrent());
  const close = () => place.end(findClosedReply(wasDisplayed));
  const place = places.take({
    scopeCode,
    isAsked,
    reply,
    limitMs: OPENING_MS,
    onLimit: () => {
      // The limit covers the opening alone; a displayed sheet may stay for longer.
      if (!wasDisplayed) close();
    },
    isAway,
    giveUp: close,
  });

  const displayed = () => {
    if (wasDisplayed) return place.isHeld();
    // The clock is compared as well, so a late display is turned down even if the limit timer has
    // not fired yet.
    wasDisplayed = place.isCurrent() && clock.monotonicNow() < deadline;
    if (wasDisplayed) reply(accepted);
    else close();
    return wasDisplayed;
  };
  return { place, request: { requireCurrent: place.requireCurrent, displayed, close } };
}
