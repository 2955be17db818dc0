import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { InvitationLock } from '@/im/model/money/invitationRecords';
import { shopPointsShortfall } from '@/im/model/money/shopRules';
import { clock } from '@/platform/clock/clock';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { formatLocalDateTime } from '../../messaging-kit/localDateTime';
import { socialShopTheme } from '../../messaging-kit/socialShopTheme';
import type { InvitationShop } from './InvitationShop';
import { RevealedPanel } from './RevealedPanel';
import { ShopAction } from './ShopAction';
import { ShopRow } from './ShopRow';
import { shopTexts } from './shopStyles';
import type { SocialShopState } from './socialShopState';
import { spendablePoints } from './spendablePoints';

interface InvitationLockPanelProps {
  lock: InvitationLock;
  acknowledged: boolean;
  invitations: InvitationShop;
  state: SocialShopState;
  onRecharge: () => void;
}

const TICK_MS = 1000;

/** The last look at a code before it is paid for. */
export function InvitationLockPanel(props: InvitationLockPanelProps) {
  const { lock, acknowledged, invitations, state, onRecharge } = props;
  const t = useT();
  const isExpired = useExpiry(lock.expiresAt);
  const { busy, pending, ready } = state;
  const { points } = lock;
  const available = spendablePoints(state.points);
  const price = t('socialShop.price', { points });
  const isOff = busy || !ready || pending !== undefined;
  const time = formatLocalDateTime(new Date(lock.expiresAt)).slice(-CLOCK_LENGTH);
  return (
    <RevealedPanel>
      <Text style={shopTexts.heading}>{t('socialShop.confirmCode')}</Text>
      <ShopRow label={t('socialShop.newCode')} value={lock.code} />
      <ShopRow label={t('socialShop.originalPrice')} value={price} />
      <ShopRow label={t('socialShop.discount')} value="0" />
      <ShopRow label={t('socialShop.payable')} value={price} />
      <ShopRow label={t('socialShop.availablePoints')} value={available} />
      <Text style={shopTexts.subtitle}>{t('socialShop.oldCodeInvalid')}</Text>
      <Pressable
        accessibilityRole="checkbox"
        aria-checked={acknowledged}
        style={styles.acknowledgement}
        onPress={invitations.toggleAcknowledged}
      >
        <Text style={BOX}>{acknowledged ? '☑' : '□'}</Text>
        <Text style={[shopTexts.text, styles.grow]}>{t('socialShop.ackOldCode')}</Text>
      </Pressable>
      {isExpired ? (
        <Text style={shopTexts.error}>{t('socialShop.lockExpired')}</Text>
      ) : (
        <Text style={shopTexts.subtitle}>{t('socialShop.lockUntil', { time })}</Text>
      )}
      {shopPointsShortfall(points, available) === '0' ? (
        <ShopAction
          text={t('socialShop.payPoints', { points })}
          disabled={!acknowledged || isExpired || isOff}
          onPress={invitations.pay}
        />
      ) : (
        <ShopAction text={t('socialShop.recharge')} disabled={isOff} onPress={onRecharge} />
      )}
    </RevealedPanel>
  );
}

function useExpiry(expiresAt: string): boolean {
  const [now, setNow] = useState(clock.now);
  useEffect(() => {
    const timer = setInterval(() => setNow(clock.now()), TICK_MS);
    return () => clearInterval(timer);
  }, []);
  return Date.parse(expiresAt) <= now;
}

const BOX = { fontSize: 22, lineHeight: 28, color: socialShopTheme.gold };
const CLOCK_LENGTH = '12:30'.length;
const styles = StyleSheet.create({
  acknowledgement: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
  grow: { flex: 1 },
});
