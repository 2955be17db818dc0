import { createIntentStore } from '../shared/createIntentStore';
import { type BoxCheckoutIntent, parseBoxCheckoutIntent } from './boxSale';

/** Keeps the one purchase of an owner that isn't over yet. */
export const boxCheckoutIntent = createIntentStore<BoxCheckoutIntent>({
  name: 'box checkout',
  prefix: 'zant.ticket.box-checkout.v1:',
  parse: (text) => parseBoxCheckoutIntent(JSON.parse(text)),
  toText: (intent) => JSON.stringify(parseBoxCheckoutIntent(intent)),
  failures: { save: 'BOX_CHECKOUT_STORAGE_FAILED', clear: 'BOX_CHECKOUT_STORAGE_CHANGED' },
});
