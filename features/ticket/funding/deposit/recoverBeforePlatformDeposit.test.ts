/*
 * Runs a real checkout against a test service to show when an unsent purchase payment changes the
 * error of the recovery. The recovery step itself is a stub that fails each time, so the message
 * alone tells the cases apart.
 */
import { keyValue } from '@/platform/key-value/keyValue';
import { PIN, startPayingWallet } from '@/wallet/order-payments/testing/payingWallet';
import { boxCheckoutPorts } from '../../checkout/boxCheckoutPorts';
import { createBoxCheckout } from '../../checkout/createBoxCheckout';
import { startBoxSaleService } from '../../checkout/testing/boxSaleService';
import { ticketOwner } from '../../shared/ticketOwner';
import { PURCHASE_FIRST, recoverBeforePlatformDeposit } from './recoverBeforePlatformDeposit';

test('a purchase whose payment never left has to go first, until it is sent', async () => {
  // Stored purchases would otherwise leak into this test.
  for (const key of keyValue.keys()) keyValue.remove(key);
  const { scope } = await startPayingWallet(startBoxSaleService().answer);
  let isCut = true;
  const checkout = createBoxCheckout({
    owner: ticketOwner(scope.baseUrl, scope),
    scopeForCurrent: () => scope,
    onError: () => {},
    openPorts: (requireCurrent) => {
      const ports = boxCheckoutPorts({ ...scope, requireCurrent });
      const cut = () => Promise.reject(new Error('ENDED'));
      // The flag is read whenever ports are opened, so clearing it later lets the same checkout
      // broadcast.
      return isCut ? { ...ports, broadcast: cut } : ports;
    },
  });
  const incomplete = 'RECOVERY_DISCOVERY_INCOMPLETE';
  const recover = () =>
    recoverBeforePlatformDeposit(scope, '56', () => Promise.reject(new Error(incomplete)));

  await checkout.create('A', 1);
  await checkout.prepare();
  // Prepared but not yet signed, so the recovery's own error comes through.
  await expect(recover()).rejects.toThrow(incomplete);
  await checkout.pay(PIN);
  await expect(recover()).rejects.toThrow(PURCHASE_FIRST);

  isCut = false;
  // Sends the payment that was cut off, after which the purchase no longer stands in the way.
  await checkout.resume();
  await expect(recover()).rejects.toThrow(incomplete);
});
