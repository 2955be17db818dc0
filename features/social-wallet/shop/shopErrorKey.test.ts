/*
 * Checks that wallet codes are understood from a refusal and from a plain Error alike, and that an
 * unknown code gets the general message.
 */
import { ShopRequestError } from '@/im/requests/money/shopRequest';
import { shopErrorKey } from './shopErrorKey';

const refusal = (code: string) => new ShopRequestError(code, 400, undefined);

// "toString" is inherited by ordinary objects, so a bare index into the table would find a
// function.
test.each([
  [refusal('SOCIAL_WALLET_WRONG_SPEND_WALLET'), 'social.redPacketWrongWallet'],
  [refusal('SOCIAL_WALLET_CANNOT_SIGN'), 'social.redPacketCannotSign'],
  [new Error('WALLET_OWNERSHIP_WALLET_CANNOT_SIGN'), 'social.redPacketCannotSign'],
  [refusal('SHOP_CONFLICT'), 'socialShop.conflict'],
  [refusal('toString'), 'socialShop.requestFailed'],
])('%s reads %s', (error, key) => {
  expect(shopErrorKey(error)).toBe(key);
});
