/*
 * Opens the stored slot for a purchase's key and checks the kind and the key both when it is
 * written and when it is read.
 */
import { createIntentStore, type IntentStore } from '../shared/createIntentStore';
import { REGULAR_PACKAGE_KINDS, type RegularPackageKind } from './packageRecords';
import { invalidPackage, oneOf } from './packageValues';

const PURCHASE_KEY = /^tp-[0-9a-f]{32}$/;

export function requireTicketPackagePurchase(
  kind: RegularPackageKind,
  idempotencyKey: string,
): void {
  oneOf(REGULAR_PACKAGE_KINDS, kind);
  if (!PURCHASE_KEY.test(idempotencyKey)) throw invalidPackage();
}

/** Keeps the key of a purchase until its receipt has come: one for each owner and kind. */
export function ticketPackagePurchaseIntent(
  owner: string,
  kind: RegularPackageKind,
): IntentStore<string> {
  const checkKey = (key: string) => {
    requireTicketPackagePurchase(kind, key);
    return key;
  };
  const openStore = createIntentStore({
    name: 'package purchase',
    prefix: 'zant.ticket.package-buy.v1:',
    parse: checkKey,
    toText: checkKey,
  });
  // For owner 'me' and kind 'regular_mid' the slot is `zant.ticket.package-buy.v1:me:regular_mid`,
  // so two kinds never share a key.
  return openStore(owner, `:${kind}`);
}
