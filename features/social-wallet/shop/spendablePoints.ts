import type { ShopPoints } from '@/im/model/money/shopRecords';

/** "0" until the points are known. */
export function spendablePoints(points: ShopPoints | undefined): string {
  return points ? (BigInt(points.purchased) + BigInt(points.gifted)).toString() : '0';
}
