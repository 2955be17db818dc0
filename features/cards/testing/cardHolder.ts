/*
 * Sets up a card store over stubbed ports and plays the person in front of it. openCards selects
 * the network, builds the ports from a scope and subscribes to the store, so that a new quote is
 * authorized and a newly opened credential prompt gets the PIN. Tests call enter, act through the
 * store's actions and read the outcome through view. The actions start work that goes on in the
 * background, and settle waits for it.
 */
import { getAppApiBaseUrl } from '@/config/environment';
import { Network } from '@/config/network';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import { SENDER } from '@/wallet/evm/testing/testChain';
import { type PayingWallet, PIN } from '@/wallet/order-payments/testing/payingWallet';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import type { UCardPorts } from '../controller/createUCardCore';
import { createUCardStore } from '../controller/createUCardStore';
import { toUCardView } from '../controller/toUCardView';
import type { NewUCardPaidRequest } from '../records/requests';
import { AGREEMENT } from './cardService';

export const VIRTUAL_CARD: NewUCardPaidRequest = {
  cardType: 'virtual',
  cardFinish: 'obsidian',
  chainId: '56',
  paymentOptionId: '56:USDT',
  customName: '',
  referralCode: '',
  agreementRef: AGREEMENT.ref,
  locale: 'en',
};

/** For whatever never touches the chain. */
const HOLDER: PayingWallet['scope'] = {
  baseUrl: getAppApiBaseUrl(),
  userId: 7,
  accessToken: 'token',
  walletId: 'wallet',
  accountId: 'account',
  address: SENDER.address.toLowerCase(),
  // Does nothing, so the check passes whenever the store makes it.
  requireCurrent: () => {},
};

export type CardHolder = ReturnType<typeof openCards>;

/** The card screen of the wallet's owner, without its looks. */
export function openCards({ scope }: Pick<PayingWallet, 'scope'> = { scope: HOLDER }) {
  // The selected network lives in the shared wallet session and not in the ports, so it is set
  // before the store is created.
  getWalletSessionActions().setSelectedNetwork(Network.BSC);
  const { baseUrl, address, requireCurrent, accessToken, userId, walletId, accountId } = scope;
  const session = { accessToken, userId, address, expiresAt: '2126-01-01T00:00:00Z' };
  const ports: UCardPorts = {
    funds: {
      session,
      userId,
      baseUrl,
      scopeKey: 'scope',
      scopeForCurrent: () => ({ baseUrl, address, requireCurrent }),
      refresh: jest.fn(async () => {}),
    },
    selection: {
      selectedWallet: { id: walletId } as WalletRow,
      selectedAccount: { id: accountId, address } as WalletAccountRow,
    },
    recovery: {
      beforeSend: jest.fn(async () => {}),
      cancel: jest.fn(),
      dismissError: jest.fn(),
      readDiagnostics: () => null,
    },
    enqueueTask: jest.fn(() => 'task'),
  };
  const cards = createUCardStore(ports);
  // One mutable object: the subscription below reads agrees at each change, so a test can switch
  // it off midway.
  const holder = {
    ...cards,
    ports,
    /** Whether quotes are answered by "yes" and the right PIN. */
    agrees: true,
    view: () => toUCardView(cards.state.getState()),
    /** Comes to the screen, and waits for all that it loads. */
    enter: async () => {
      const leave = cards.enterScreen();
      await holder.settle();
      return leave;
    },
    settle: async () => {
      // Waits for 20 quiet rounds of at least 1 ms each. A loading or busy round sets the count to
      // 0 and the loop raises it to 1, so 19 more quiet rounds must follow. There is no upper
      // limit, so a store that stays busy keeps this waiting.
      for (let quiet = 0; quiet < 20; quiet += 1) {
        await new Promise((resolve) => setTimeout(resolve, 1));
        const { loading, busy } = cards.state.getState();
        if (loading || busy) quiet = 0;
      }
    },
  };
  cards.state.subscribe(({ quote, credentialOpen }, before) => {
    if (!holder.agrees) return;
    // Acts only on the step from no quote to a quote; one that replaces another is not authorized
    // again. The microtask lets the current store update finish before the next action starts.
    if (quote && !before.quote) queueMicrotask(cards.actions.authorize);
    if (credentialOpen && !before.credentialOpen) {
      queueMicrotask(() => cards.actions.submitCredential(PIN.credential));
    }
  });
  return holder;
}
