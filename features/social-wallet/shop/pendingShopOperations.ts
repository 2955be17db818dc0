import { validatePendingShopOperation } from '@/im/model/money/pendingShopOperation';
import { createPendingRecordStore } from '@/im/session/money/pendingRecord';

/** What was asked of the shop, until it is known whether it was done. */
export const pendingShopOperations = createPendingRecordStore({
  prefix: 'zant.social-shop.pending.v1:',
  parse: validatePendingShopOperation,
  requestIdOf: ({ requestId }) => requestId,
  occupied: 'SHOP_PENDING_EXISTS',
});
