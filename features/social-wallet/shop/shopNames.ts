import { isOneOf } from '@/im/model/fieldChecks';
import type { PendingShopOperation } from '@/im/model/money/pendingShopOperation';
import { SHOP_PRODUCT_IDS } from '@/im/model/money/shopRules';
import type { useT } from '@/ui/i18n/t';
import { topupCost } from './topupCost';

type Translate = ReturnType<typeof useT>;

/** What isn't in this release's catalog is called by its id. */
export function productName(productId: string, t: Translate): string {
  return isOneOf(productId, SHOP_PRODUCT_IDS) ? t(`socialShop.name.${productId}`) : productId;
}

/** What was asked for, and at which price. */
export function describePending({ kind, input }: PendingShopOperation, t: Translate): string {
  const points = t('socialShop.price', { points: input.points });
  if (kind === 'purchase') return `${productName(input.productId, t)} · ${points}`;
  if (kind === 'invitation') return `${input.code} · ${points}`;
  const { asset, ratio } = input;
  return `${topupCost(input.points, ratio, asset) ?? ''} ${asset} · ${points}`;
}
