import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ShopActivity } from '@/im/model/money/shopRecords';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { formatLocalDateTime } from '../../messaging-kit/localDateTime';
import { socialShopTheme } from '../../messaging-kit/socialShopTheme';
import { ShopAction } from './ShopAction';
import type { SocialShop } from './SocialShop';
import { productName } from './shopNames';
import { shopStyles, shopTexts } from './shopStyles';
import type { SocialShopState } from './socialShopState';
import { TopupReceipt } from './TopupReceipt';

interface LedgerSectionProps {
  shop: SocialShop;
  state: SocialShopState;
  /** Of a top-up that is to be shown. */
  requestId?: string;
}

/** What happened to the points. */
export function LedgerSection({ shop, state, requestId }: LedgerSectionProps) {
  const t = useT();
  const { activities, completed, hasMore, ready, busy, error } = state;
  const shown = completed?.operation === 'topup' ? completed : undefined;
  const isFound = (shown?.lookupRequestId ?? shown?.requestId) === requestId;

  // One after the other: a second operation is dropped while one runs.
  useEffect(() => {
    if (!ready || busy || error) return;
    if (!activities) shop.ledger();
    else if (!isFound && requestId) shop.lookupTopup(requestId);
  }, [shop, ready, busy, error, activities, isFound, requestId]);

  return (
    <>
      {shown ? <TopupReceipt order={shown} /> : null}
      {activities?.length === 0 ? (
        <View style={shopStyles.panel}>
          <Text style={shopTexts.subtitle}>{t('socialShop.ledgerEmpty')}</Text>
        </View>
      ) : null}
      {activities?.map((activity) => (
        <LedgerEntry key={activity.id} activity={activity} />
      ))}
      {hasMore ? (
        <ShopAction
          secondary
          text={t('common.loadMore')}
          disabled={busy}
          onPress={() => shop.ledger(true)}
        />
      ) : null}
    </>
  );
}

function LedgerEntry({ activity }: { activity: ShopActivity }) {
  const t = useT();
  const { order, delta, after, createdAt } = activity;
  const { operation, productId } = order;
  const title =
    operation === 'purchase' && productId
      ? productName(productId, t)
      : t(`socialShop.operation.${operation}`);
  return (
    <View style={[shopStyles.panel, styles.entry]}>
      <View style={styles.text}>
        <Text bold style={shopTexts.text}>
          {title}
        </Text>
        <Text style={shopTexts.small}>{formatLocalDateTime(new Date(createdAt))}</Text>
        <Text style={shopTexts.small}>{t('socialShop.pointsAfter', { points: after })}</Text>
      </View>
      <Text style={DELTA}>{delta.startsWith('-') ? delta : `+${delta}`}</Text>
    </View>
  );
}

const DELTA = {
  fontSize: 17,
  lineHeight: 24,
  fontWeight: '700',
  color: socialShopTheme.gold,
} as const;
const styles = StyleSheet.create({
  entry: { flexDirection: 'row', alignItems: 'center' },
  text: { flex: 1 },
});
