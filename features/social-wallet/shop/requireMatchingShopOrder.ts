/*
 * Decides whether an order read from the shop is the answer to a pending request. The request id
 * has to fit first, then the terms, which differ between a purchase and a recharge. The boolean
 * check carries the rule, and the other function turns its false into an error.
 */
import type { PendingShopOperation } from '@/im/model/money/pendingShopOperation';
import type { ShopOrder } from '@/im/model/money/shopRecords';
import { shopTopupUnits } from '@/im/model/money/shopRules';
import { requireSocialWalletExecutionPolicy } from '@/im/model/money/socialWalletPolicy';

/** Fails for an order that isn't the outcome of what was asked. */
export function requireMatchingShopOrder(order: ShopOrder, asked: PendingShopOperation): void {
  if (!isMatchingShopOrder(order, asked)) throw new Error('SHOP_ORDER_MISMATCH');
}

export function isMatchingShopOrder(order: ShopOrder, asked: PendingShopOperation): boolean {
  // Where an order has a lookupRequestId, that one counts instead of its own id: with requestId
  // "a" and lookupRequestId "b" it answers "b", not "a".
  const isAnswer = (order.lookupRequestId ?? order.requestId) === asked.requestId;
  return isAnswer && isOutcome(order, asked);
}

function isOutcome(order: ShopOrder, asked: PendingShopOperation): boolean {
  switch (asked.kind) {
    case 'purchase': {
      const { productId, points } = asked.input;
      // Bought by an earlier request, maybe at another price.
      const isEarlier = order.requestId !== asked.requestId;
      // An earlier order at 250 points matches although 300 were asked; under the asked id itself
      // the points must be equal.
      const isPaid = isEarlier || order.points === points;
      return order.operation === 'purchase' && order.productId === productId && isPaid;
    }
    case 'recharge': {
      const { asset, points, ratioVersion, ratio } = asked.input;
      // The units are computed anew from the asked points and ratio, so an order over another
      // amount doesn't match.
      const { packetDecimals } = requireSocialWalletExecutionPolicy().assets[asset];
      return (
        order.operation === 'topup' &&
        order.asset === asset &&
        order.points === points &&
        order.ratioVersion === ratioVersion &&
        order.units === shopTopupUnits(points, ratio, packetDecimals)
      );
    }
    default:
      // Invitation codes have receipts of their own.
      return false;
  }
}
