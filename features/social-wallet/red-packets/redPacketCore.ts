import { createStore, type StoreApi } from 'zustand/vanilla';
import type {
  RedPacketDraft,
  RedPacketDraftInput,
  RedPacketSendingProof,
  SocialWalletOpeningProof,
} from '@/im/model/money/redPacketRecords';
import { type MoneyScope, RedPacketApiError } from '@/im/requests/money/moneyRequest';
import type { RedPacketApi } from '@/im/requests/money/redPackets';
import type { PendingRecordStore } from '@/im/session/money/pendingRecord';
import { appState } from '@/platform/app-state/appState';
import { explainRedPacketFailure } from './explainRedPacketFailure';
import type { RedPacketError, RedPacketView } from './imRedPacketsController';
import type { RedPacketSurroundings } from './redPacketSurroundings';

export interface RedPacketPorts {
  openApi(scope: MoneyScope): RedPacketApi;
  baseUrl(): string;
  drafts: PendingRecordStore<RedPacketDraft>;
  authorize(request: RedPacketDraftInput): Promise<RedPacketSendingProof>;
  authorizeOpen(): Promise<SocialWalletOpeningProof>;
  newRequestId(): string;
  /** Reads anew what the account may do. */
  refreshSecurity(): void;
  onError(error: unknown, action: string): void;
}

/** What runs for the controller as it was when that began. */
export interface RedPacketOperation {
  readonly scopeKey: string;
  /** False once the controller belongs to somebody or somewhere else. */
  isCurrent(): boolean;
  /** Does nothing any more once that is so. */
  show(changes: Partial<RedPacketView>): void;
  /** The service, for as long as the account and what it may do stay the same. */
  openApi(): RedPacketApi;
  /** For what is the same whatever the account may do. */
  openPublicApi(): RedPacketApi;
  /** Throws unless the user may still send, as at the start. */
  requireSendAccess(): void;
}

/** Opens the modal on what the changes name, and leaves whatever it showed. */
export type EnterView = (changes: Partial<RedPacketView>) => void;

export interface RedPacketCore {
  readonly store: StoreApi<RedPacketView>;
  readonly ports: RedPacketPorts;
  view(): RedPacketView;
  show(changes: Partial<RedPacketView>): void;
  surroundings(): RedPacketSurroundings;
  begin(): RedPacketOperation;
  /** One at a time; a failure is shown. Does nothing while another one runs. */
  run(task: (operation: RedPacketOperation) => Promise<void>): Promise<void>;
  isRunning(): boolean;
  /** Whether something came to nothing as the app was left: what is shown may be out of date. Once. */
  takeInterruption(): boolean;
  /** Unless it belongs to somebody else by then; gives a function that calls it off. */
  later(milliseconds: number, action: () => void): () => void;
  /** For another user, wallet or conversation, or none: what runs comes to nothing. */
  startAnew(surroundings: RedPacketSurroundings | null): void;
  /** For news of the same. */
  follow(surroundings: RedPacketSurroundings): void;
}

export const NO_LEDGER = { activities: null, activityPage: 1 };
export const NO_HISTORY = { records: [], hasMore: false, historyPage: 1 };

const FIRST_VIEW: RedPacketView = {
  ...NO_LEDGER,
  ...NO_HISTORY,
  open: false,
  packetId: null,
  detail: null,
  config: null,
  configError: null,
  wallet: null,
  walletFailed: false,
  walletOpen: false,
  asset: 'USDT',
  busy: false,
  error: null,
  draftReady: false,
  pending: null,
  canRetry: false,
  canDiscard: false,
  review: null,
  passwordLocked: false,
  history: null,
};

const NOWHERE: RedPacketSurroundings = {
  scopeKey: '',
  userId: '',
  address: '',
  kind: undefined,
  targetId: undefined,
  receiptsOnly: true,
  hasWallet: false,
  hasRedPackets: false,
  isReady: false,
  mayRead: false,
  maySend: false,
  securityEpoch: 0,
  isVisible: false,
  requireAction: () => {
    throw scopeChanged();
  },
};

export function scopeChanged(): Error {
  return new Error('RED_PACKET_SCOPE_CHANGED');
}

export function createRedPacketCore(ports: RedPacketPorts): RedPacketCore {
  const store = createStore<RedPacketView>(() => FIRST_VIEW);
  const show = (changes: Partial<RedPacketView>) => store.setState(changes);
  let now = NOWHERE;
  /** Another record for each user, wallet and conversation, even if an earlier one returns. */
  let owner = {};
  /** Counts how often it changed what the user may do here. */
  let accessEpoch = 0;
  let running: symbol | null = null;
  let isInterrupted = false;
  const timers = new Set<ReturnType<typeof setTimeout>>();

  const openWhile = (isCurrent: () => boolean): RedPacketApi => {
    if (!now.isReady) throw new Error('IM_MONEY_UNAVAILABLE');
    const requireCurrent = () => {
      if (!isCurrent()) throw scopeChanged();
    };
    return ports.openApi({ userId: now.userId, requireCurrent });
  };

  const begin = (): RedPacketOperation => {
    const mine = { owner, accessEpoch, baseUrl: ports.baseUrl() };
    const isCurrent = () => owner === mine.owner && ports.baseUrl() === mine.baseUrl;
    return {
      scopeKey: now.scopeKey,
      isCurrent,
      show: (changes) => {
        if (isCurrent()) show(changes);
      },
      openApi: () => {
        const opened = { accessEpoch, securityEpoch: now.securityEpoch };
        return openWhile(
          () =>
            isCurrent() &&
            accessEpoch === opened.accessEpoch &&
            now.securityEpoch === opened.securityEpoch,
        );
      },
      openPublicApi: () => openWhile(isCurrent),
      requireSendAccess: () => {
        const isAllowed = now.maySend && now.mayRead && accessEpoch === mine.accessEpoch;
        if (!isCurrent() || !isAllowed) throw scopeChanged();
      },
    };
  };

  const run: RedPacketCore['run'] = async (task) => {
    if (running) return;
    const mine = Symbol('red packet operation');
    running = mine;
    const operation = begin();
    let wasLeft = false;
    const endWatch = appState.subscribe(() => {
      wasLeft = true;
    });
    show({ busy: true, error: null });
    try {
      await task(operation);
    } catch (failure) {
      if (!operation.isCurrent()) return;
      const error = explainRedPacketFailure(failure);
      if (wasLeft && !isTelling(failure, error)) {
        isInterrupted = true;
        return;
      }
      ports.onError(failure, 'redPacket');
      show({ error });
      // The service knows of a right that was withdrawn before the phone does.
      if (failure instanceof RedPacketApiError && failure.status === 403) ports.refreshSecurity();
    } finally {
      endWatch();
      if (running === mine) {
        running = null;
        show({ busy: false });
      }
    }
  };

  return {
    store,
    ports,
    view: store.getState,
    show,
    surroundings: () => now,
    begin,
    run,
    isRunning: () => running !== null,
    takeInterruption: () => {
      const taken = isInterrupted;
      isInterrupted = false;
      return taken;
    },
    later: (milliseconds, action) => {
      const timer = setTimeout(action, milliseconds);
      timers.add(timer);
      return () => clearTimeout(timer);
    },
    startAnew: (surroundings) => {
      for (const timer of timers) clearTimeout(timer);
      timers.clear();
      now = surroundings ?? NOWHERE;
      owner = {};
      running = null;
      isInterrupted = false;
      store.setState({ ...FIRST_VIEW, asset: store.getState().asset }, true);
    },
    follow: (surroundings) => {
      const { mayRead, maySend } = surroundings;
      // A right to send that has just arrived is no news to what runs without it: a chat that is
      // still loading may be where a packet is being opened.
      if (mayRead !== now.mayRead || (now.maySend && !maySend)) accessEpoch += 1;
      now = surroundings;
    },
  };
}

/** Leaving the app ends what waits for an answer: such a failure says nothing of what became of it. */
function isTelling(failure: unknown, error: RedPacketError): boolean {
  if (failure instanceof RedPacketApiError) return true;
  return error !== 'social.redPacketError' && error !== 'social.redPacketAuthorizationChanged';
}
