/*
 * Plays a purchase and a deposit through from start to end for a test payer, using the real
 * checkout and transfer. Both restore first, so that a second run takes up what an interrupted one
 * left, and then authenticate with the payer's PIN. Failures end up in the store, not in a
 * rejected promise alone, so each way reads the store last and throws what it finds.
 */
import { type Payer, type PaymentWay, payerScope } from '@/payments/testing/payer';
import { boxCheckoutPorts } from '../checkout/boxCheckoutPorts';
import { createBoxCheckout } from '../checkout/createBoxCheckout';
import { createFundingTransfer } from '../funding/createFundingTransfer';
import { ticketOwner } from '../shared/ticketOwner';

function openScope(payer: Payer) {
  const { accessToken, userId } = payer.funds;
  const scope = { ...payerScope(payer), accessToken, userId };
  return { scope, owner: ticketOwner(scope.baseUrl, scope) };
}

const authenticationOf = ({ pin }: Payer) => ({ kind: 'pin', credential: pin }) as const;

/** Buys one Ticket. */
export const payPurchase: PaymentWay = async (payer) => {
  const { scope, owner } = openScope(payer);
  const checkout = createBoxCheckout({
    owner,
    scopeForCurrent: () => scope,
    onError: () => {},
    // The checkout's own requireCurrent comes last and so replaces one the scope may bring along.
    openPorts: (requireCurrent) => boxCheckoutPorts({ ...scope, requireCurrent }),
  });
  await checkout.restore();
  // An order found by restore is paid as it is; creating another would buy twice.
  if (!checkout.store.getState().order) await checkout.create('A', 1);
  await checkout.prepare();
  await checkout.pay(authenticationOf(payer));
  const { error } = checkout.store.getState();
  if (error) throw new Error(error);
};

/** Moves USDT to the Ticket account. */
export const payTicketDeposit: PaymentWay = async (payer) => {
  const { scope, owner } = openScope(payer);
  const transfer = createFundingTransfer({
    owner,
    scopeForCurrent: () => scope,
    mover: scope,
    requirePlatformAccess: () => {},
    beforeSend: async () => {},
    onMoved: () => {},
    onError: () => {},
  });
  await transfer.restore();
  // The first request still pending is passed on as resumed, or null when there is none and the
  // deposit is a new one.
  const [resumed = null] = transfer.store.getState().pendingRequests;
  const order = { direction: 'deposit', amount: '12.5', depositChainId: '56' } as const;
  await transfer.submit({ ...order, resumed });
  await transfer.authorize(authenticationOf(payer));
  const { error } = transfer.store.getState();
  if (error) throw error;
};
