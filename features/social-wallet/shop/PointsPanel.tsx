import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { ShopPoints } from '@/im/model/money/shopRecords';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { ShopRow } from './ShopRow';
import { shopStyles, shopTexts } from './shopStyles';
import { spendablePoints } from './spendablePoints';

interface PointsPanelProps {
  points: ShopPoints | undefined;
  children?: ReactNode;
}

export function PointsPanel({ points, children }: PointsPanelProps) {
  const t = useT();
  return (
    <View style={shopStyles.panel}>
      <Text style={shopTexts.subtitle}>{t('socialShop.availablePoints')}</Text>
      <Text selectable style={shopTexts.title}>
        {points ? spendablePoints(points) : '—'}
      </Text>
      {points ? (
        <View>
          <ShopRow label={t('socialShop.purchasedPoints')} value={points.purchased} />
          <ShopRow label={t('socialShop.giftedPoints')} value={points.gifted} />
        </View>
      ) : null}
      {children}
    </View>
  );
}
