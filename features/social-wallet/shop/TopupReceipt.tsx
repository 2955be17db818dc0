import type { ShopOrder } from '@/im/model/money/shopRecords';
import { formatSocialWalletUnits } from '@/im/model/money/socialWalletUnits';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { formatLocalDateTime } from '../../messaging-kit/localDateTime';
import { RevealedPanel } from './RevealedPanel';
import { ShopRow } from './ShopRow';
import { shopTexts } from './shopStyles';

/** Points that have arrived, and what they cost. */
export function TopupReceipt({ order }: { order: ShopOrder }) {
  const t = useT();
  const { id, points, units, asset, createdAt } = order;
  return (
    <RevealedPanel>
      <Text style={shopTexts.heading}>{t('socialShop.topupDone')}</Text>
      <Text style={shopTexts.title}>{t('socialShop.price', { points })}</Text>
      {asset ? (
        <ShopRow
          label={t('socialShop.paidAmount')}
          value={`${formatSocialWalletUnits(BigInt(units), asset)} ${asset}`}
        />
      ) : null}
      <ShopRow label={t('socialShop.orderId')} value={id} />
      <Text style={shopTexts.subtitle}>{formatLocalDateTime(new Date(createdAt))}</Text>
    </RevealedPanel>
  );
}
