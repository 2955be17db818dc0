import { createStore, type StoreApi } from 'zustand/vanilla';
import { isServiceRefusal } from '@/api/wallet-core/errors';
import { stillHolds } from '@/api/wallet-core/stillHolds';
import { createRequestId } from '../shared/createIntentStore';
import { ticketPackagePurchaseIntent } from './packagePurchaseIntent';
import type { RegularPackageKind, TicketPackagePurchaseReceipt } from './packageRecords';
import {
  buyTicketPackage,
  fetchTicketPackages,
  type TicketPackagePurchaseScope,
} from './ticketPackageClient';

export interface TicketPackagePurchaseState {
  phase:
    | 'idle'
    | 'submitting'
    /** The press has settled an earlier purchase, and nothing new was bought. */
    | 'earlierSettled'
    | 'error';
  error: unknown;
}

/** What one press needs, all of it taken at that press. */
export interface TicketPackagePurchasePorts extends TicketPackagePurchaseScope {
  /** Whose purchase it is. */
  owner: string;
  onError: (error: unknown) => void;
  onPurchased: (receipt: TicketPackagePurchaseReceipt) => void;
  /** Reads balance and packages again. */
  refresh: () => Promise<void>;
}

export interface TicketPackagePurchase {
  store: StoreApi<TicketPackagePurchaseState>;
  submit: (kind: RegularPackageKind, ports: TicketPackagePurchasePorts) => Promise<void>;
  /** Begins another confirmation. */
  reset: () => void;
}

const IDLE: TicketPackagePurchaseState = { phase: 'idle', error: null };
const NOTHING: ReadonlySet<string> = new Set();

/**
 * Buys packages, one press after the other. The key of a purchase is kept before it is sent and
 * until its receipt has come: whoever presses again after a lost answer gets the same package.
 */
export function createTicketPackagePurchase(): TicketPackagePurchase {
  const store = createStore(() => IDLE);
  /** The packages from before this confirmation; null until they matter. */
  let earlierPackages: ReadonlySet<string> | null = null;

  const buy = async (
    kind: RegularPackageKind,
    ports: TicketPackagePurchasePorts,
  ): Promise<TicketPackagePurchaseState> => {
    const { owner, requireCurrent } = ports;
    const intent = ticketPackagePurchaseIntent(owner, kind);
    requireCurrent();
    let key = intent.read();
    if (key === null) {
      key = createRequestId('tp-');
      intent.save(key);
      earlierPackages = NOTHING;
    }
    // The purchase of a key from an earlier confirmation may have gone through long ago.
    earlierPackages ??= await readPackageNumbers(ports);
    const receipt = await buyTicketPackage(ports, kind, key);
    intent.clear(key);
    if (earlierPackages.has(receipt.packageNo)) {
      // The next press is a new purchase: it needs the balance that this one has left.
      await ports.refresh();
      return { phase: 'earlierSettled', error: null };
    }
    ports.onPurchased(receipt);
    void ports.refresh();
    return IDLE;
  };

  return {
    store,
    reset: () => {
      earlierPackages = null;
      store.setState(IDLE, true);
    },
    submit: async (kind, ports) => {
      if (store.getState().phase === 'submitting') return;
      store.setState({ phase: 'submitting', error: null }, true);
      let outcome = IDLE;
      try {
        outcome = await buy(kind, ports);
      } catch (error) {
        if (stillHolds(ports.requireCurrent)) ports.onError(error);
        // Whoever looked at another app meanwhile has to learn that it may have gone through.
        outcome = { phase: 'error', error };
      }
      store.setState(outcome, true);
    },
  };
}

/** Whether a failed press may have bought the package: the next one then costs nothing more. */
export function mayBeBought(error: unknown): boolean {
  return error !== null && !isServiceRefusal(error);
}

async function readPackageNumbers(scope: TicketPackagePurchaseScope): Promise<ReadonlySet<string>> {
  const numbers = new Set<string>();
  let page: number | null = 1;
  while (page !== null) {
    const { items, nextPage } = await fetchTicketPackages(
      scope.baseUrl,
      scope.accessToken,
      page,
      'all',
    );
    scope.requireCurrent();
    for (const { packageNo } of items) numbers.add(packageNo);
    page = nextPage;
  }
  return numbers;
}
