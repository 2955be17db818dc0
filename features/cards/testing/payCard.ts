/*
 * Takes a payer through a whole card purchase: enter the screen, register an email if no identity
 * shows, create an order unless one is there, pay it, leave.
 */
import { type PaymentWay, payerScope } from '@/payments/testing/payer';
import { openCards, VIRTUAL_CARD } from './cardHolder';

export const payCard: PaymentWay = async (payer) => {
  const { accessToken, userId } = payer.funds;
  const holder = openCards({ scope: { ...payerScope(payer), accessToken, userId } });
  const leave = await holder.enter();
  if (!holder.view().identity) {
    const email = 'holder@example.com';
    await holder.actions.sendCode('email', email, 'en');
    await holder.actions.register({ email, emailCode: payer.emailCode });
  }
  const request = { ...VIRTUAL_CARD, agreementRef: 'ucard-1-en' };
  const order = holder.view().order ?? (await holder.actions.create(request));
  if (order) await holder.actions.pay(order);
  // A failure shows up in the view, so it is read before leaving and thrown for the caller.
  const { error } = holder.view();
  leave();
  if (error) throw new Error(error);
};
