/*
 * Answers a page's questions with a native sheet or a refusal. open checks that the page may ask
 * and that no sheet is there yet, then authorize, deposit or withdraw takes a place and shows the
 * sheet through the shared store. From then on the place decides whether the request still holds,
 * and ending it gives the page its last answer, if there is one. A change of account or network
 * closes the sheet, except while the deposit sheet makes that change itself.
 */
import type { Network } from '@/config/network';
import { appState } from '@/platform/app-state/appState';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { getWalletSessionActions, getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import type { DepositBridgeHint } from '../deposit/depositHint';
import { isDepositNetworkAvailable } from '../deposit/depositNetworks';
import { stockWithdrawalCloseReply } from '../page/pageReplies';
import type { StockWithdrawalHint } from '../withdrawal/withdrawalHint';
import { takeMoneyPlace } from './moneyPlace';
import { createSheetPlaces, type SheetStore } from './sheetPlace';
import type {
  AskingPage,
  PageQuestion,
  StockCapabilities,
  StockOperation,
  StockPageAction,
} from './types';

const AUTHORIZATION_MS = 105_000;

/** What each method takes; a page may call more than it was offered. */
const NEEDS = {
  authorizeOperation: 'authorization',
  verifyTradePasswordReset: 'tradePasswordReset',
  openDeposit: 'deposit',
  openWithdraw: 'withdrawal',
} as const satisfies Record<StockPageAction['method'], keyof StockCapabilities>;

export interface PageRequests {
  store: SheetStore;
  isOpen: () => boolean;
  open: (page: AskingPage, question: PageQuestion) => void;
  selectionChanged: (changed: 'account' | 'network') => void;
  close: () => void;
}

/** Opens the native sheets that the page asks for, one at a time, while the user looks at the page. */
export function createPageRequests(isFocused: () => boolean): PageRequests {
  const places = createSheetPlaces();
  // True only while switchNetwork sets the network, which is how selectionChanged tells the
  // sheet's own change from others.
  let isDepositSwitching = false;
  // Counts up with each authorization, so the first sheet gets key 1, the next key 2, and no two
  // share one.
  let authorizations = 0;

  const authorize = (
    page: AskingPage,
    { reply, isDocumentCurrent }: PageQuestion,
    operation: StockOperation,
  ) => {
    // The asking document has to stay current to the end here, whereas a money sheet drops that
    // condition once displayed.
    const isAsked = () => page.isHeld() && isDocumentCurrent();
    const place = places.take({
      scopeCode: 'PELVASTRA_AUTHORIZATION_SCOPE_CHANGED',
      isAsked,
      reply,
      limitMs: AUTHORIZATION_MS,
      onLimit: () => place.end('expired'),
      // Being inactive is enough to cancel; the app need not be in the background.
      isAway: (status) => status !== 'active',
      giveUp: () => place.end('cancelled'),
    });
    authorizations += 1;
    const { requireCurrent, end } = place;
    const request = { ...operation, key: authorizations, requireCurrent, finish: end };
    place.show({ kind: 'authorization', request });
  };

  const deposit = (page: AskingPage, question: PageQuestion, hint: DepositBridgeHint) => {
    const { place, request } = takeMoneyPlace(places, page, question, {
      scopeCode: 'PELVASTRA_DEPOSIT_SCOPE_CHANGED',
      accepted: 'deposit_accepted',
      // A deposit that never got on screen was not accepted either, so the page hears
      // 'unavailable' and not that it closed.
      findClosedReply: (wasDisplayed) => (wasDisplayed ? 'deposit_closed' : 'unavailable'),
      isAway: (status) => status !== 'active',
    });
    const switchNetwork = (network: Network) => {
      request.requireCurrent();
      if (!isDepositNetworkAvailable(network)) throw networkUnavailable();
      // Set just around the setter. The finally block takes it back even if the setter throws;
      // otherwise later changes from elsewhere would no longer close the sheet.
      isDepositSwitching = true;
      try {
        getWalletSessionActions().setSelectedNetwork(network);
      } finally {
        isDepositSwitching = false;
      }
      // The switch itself may have ended the request, so it is checked again before the result is
      // used.
      request.requireCurrent();
      // The snapshot shows whether the choice took hold; a setter that left another network
      // selected counts as a refusal.
      if (getWalletSessionSnapshot().selectedNetwork !== network) throw networkUnavailable();
    };
    place.show({ kind: 'deposit', request: { ...request, hint, switchNetwork } });
  };

  const withdraw = (page: AskingPage, question: PageQuestion, hint: StockWithdrawalHint) => {
    const { externalUid, walletAddressId, walletAddress } = page.value;
    const { selectedNetwork } = getWalletSessionSnapshot();
    // Refused before a place is taken, so there is no sheet or timer to end.
    if (!externalUid || !selectedNetwork || !page.isSignedIn()) {
      question.reply('unavailable');
      return;
    }
    const { place, request } = takeMoneyPlace(places, page, question, {
      scopeCode: 'PELVASTRA_WITHDRAWAL_SCOPE_CHANGED',
      accepted: 'withdraw_accepted',
      findClosedReply: (wasDisplayed) => stockWithdrawalCloseReply(wasDisplayed, page.mode),
      // A withdrawal survives an inactive app and ends only in the background, unlike a deposit.
      isAway: (status) => status === 'background',
    });
    const wallet = { id: walletAddressId, address: walletAddress, externalUid };
    place.show({ kind: 'withdrawal', request: { ...request, hint, wallet, selectedNetwork } });
  };

  return {
    store: places.store,
    isOpen: places.isTaken,
    close: places.close,
    open: (page, question) => {
      const { action, reply, isDocumentCurrent } = question;
      const isInFront = appState.current() === 'active' || page.mode === 'activity';
      // For openDeposit, NEEDS gives 'deposit', and the page must have that capability even though
      // it can call the method without it.
      const isOffered = page.capabilities[NEEDS[action.method]];
      const canOpen = isOffered && isInFront && isFocused() && page.isHeld() && isDocumentCurrent();
      const isMoney = action.method === 'openDeposit' || action.method === 'openWithdraw';
      // Comes before the check for an open sheet, so a page out of sight hears 'unavailable' even
      // for an authorization while another sheet is open.
      if (!canOpen) return reply('unavailable');
      if (places.isTaken()) return reply(isMoney ? 'unavailable' : 'busy');

      switch (action.method) {
        case 'authorizeOperation':
          return authorize(page, question, action);
        case 'verifyTradePasswordReset': {
          const { externalUid } = page.value;
          // The reset is tied to an external user, so it needs a signed-in page, which a plain
          // authorization does not.
          if (!externalUid || !page.isSignedIn()) return reply('unavailable');
          return authorize(page, question, { ...action, externalUid });
        }
        case 'openDeposit':
          return deposit(page, question, action.hint);
        case 'openWithdraw':
          return withdraw(page, question, action.hint);
      }
    },
    selectionChanged: (changed) => {
      const { sheet } = places.store.getState();
      // During the deposit's own switch the sheet must stay; switchNetwork checks the outcome
      // itself.
      if (!sheet || isDepositSwitching) return;
      places.close();
      // Uses the sheet read before the close. Only a withdrawal explains itself with a toast,
      // worded for the account or the network; the other kinds close without one.
      if (sheet.kind === 'withdrawal') {
        showToast({ message: t(`pelvastra.withdrawal.${changed}Changed`), action: 'warning' });
      }
    },
  };
}

/**
 * Used both for a network that deposits do not offer and for a switch that did not take hold, so
 * the sheet sees the same error.
 */
function networkUnavailable(): Error {
  return new Error('PELVASTRA_DEPOSIT_NETWORK_UNAVAILABLE');
}
