import { createStore, type StoreApi } from 'zustand/vanilla';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { appState } from '@/platform/app-state/appState';
import type { AppStatus } from '@/platform/app-state/types';
import type {
  PelvastraAuthorizationRequest,
  PelvastraDepositRequest,
  PelvastraWithdrawalRequest,
  ReplyToPage,
  StockActionStatus,
} from './types';

/** The one sheet that is open for the page. */
export type OpenSheet =
  | { kind: 'authorization'; request: PelvastraAuthorizationRequest }
  | { kind: 'deposit'; request: PelvastraDepositRequest }
  | { kind: 'withdrawal'; request: PelvastraWithdrawalRequest };

export type SheetStore = StoreApi<{ sheet: OpenSheet | null }>;

interface PlaceRules {
  /** Of the error that a request throws once it no longer holds. */
  scopeCode: string;
  /** The page that asked still waits for the answer. */
  isAsked: () => boolean;
  reply: ReplyToPage;
  limitMs: number;
  onLimit: () => void;
  /** Which states of the app end the request; only once the app has been in front. */
  isAway: (status: AppStatus) => boolean;
  /** Ends the request early. */
  giveUp: () => void;
}

export interface SheetPlace {
  isHeld: () => boolean;
  isCurrent: () => boolean;
  requireCurrent: () => void;
  show: (sheet: OpenSheet) => void;
  /** Takes the sheet away and answers the page. Only the first call counts. */
  end: (status: StockActionStatus | undefined) => void;
}

export type SheetPlaces = ReturnType<typeof createSheetPlaces>;

/** Room for one sheet at a time. */
export function createSheetPlaces() {
  const store: SheetStore = createStore(() => ({ sheet: null }));
  let holder: SheetPlace | null = null;
  let giveUp = () => {};

  const take = (rules: PlaceRules): SheetPlace => {
    const scope = getWalletCoreSessionScope();
    let wasActive = appState.current() === 'active';
    const timer = setTimeout(rules.onLimit, rules.limitMs);
    const endWatch = appState.subscribe((status) => {
      if (status === 'active') wasActive = true;
      else if (wasActive && rules.isAway(status)) rules.giveUp();
    });
    const place: SheetPlace = {
      isHeld: () => holder === place,
      isCurrent: () => holder === place && rules.isAsked() && getWalletCoreSessionScope() === scope,
      requireCurrent: () => {
        if (!place.isCurrent()) throw new Error(rules.scopeCode);
      },
      show: (sheet) => store.setState({ sheet }),
      end: (status) => {
        if (holder !== place) return;
        holder = null;
        clearTimeout(timer);
        endWatch();
        store.setState({ sheet: null });
        if (status && rules.isAsked()) rules.reply(status);
      },
    };
    holder = place;
    giveUp = rules.giveUp;
    return place;
  };
  const close = () => {
    if (holder) giveUp();
  };
  return { store, take, close, isTaken: () => holder !== null };
}
