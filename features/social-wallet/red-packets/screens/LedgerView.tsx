/*
 * Lists the wallet's money movements from the page of activities held by the controller. Whether
 * that page exists separates the states: a missing page means still loading or failed to arrive,
 * an existing one with no entries means there is nothing to tell. Loading, retrying and paging all
 * go through loadActivities, and Activity draws a single entry.
 */
import { View } from 'react-native';
import type { SocialWalletActivity } from '@/im/model/money/redPacketRecords';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Spinner } from '@/ui/toolkit/Spinner';
import { formatLocalDateTime } from '../../../messaging-kit/localDateTime';
import { redPacketTheme } from '../../../messaging-kit/redPacketTheme';
import type { ImRedPacketsController } from '../imRedPacketsController';
import { RedPacketButton } from './RedPacketButton';
import { packetStyles, packetTexts } from './redPacketLook';

interface LedgerViewProps {
  controller: ImRedPacketsController;
  /**
   * Leaving is up to the caller. The button that calls this is off while the controller is busy.
   */
  onBack: () => void;
}

/** What has happened to the wallet's money. */
export function LedgerView({ controller, onBack }: LedgerViewProps) {
  // A missing page gives a spinner while busy and a retry button when idle; retry calls
  // loadActivities without a page number. For more entries the number after activityPage is asked
  // for, so with page 2 loaded the button requests page 3.
  const { activities: page, activityPage, busy, loadActivities } = controller;
  const t = useT();
  return (
    <>
      {page?.activities.map((activity) => (
        <Activity key={activity.id} activity={activity} />
      ))}
      {!page && busy ? <Spinner color={redPacketTheme.gold} /> : null}
      {page?.activities.length === 0 ? (
        <Text style={{ ...packetTexts.quiet, textAlign: 'center' }}>
          {t('social.redPacketLedgerEmpty')}
        </Text>
      ) : null}
      {page?.hasMore ? (
        <RedPacketButton
          variant="outline"
          text={t('common.loadMore')}
          loading={busy}
          onPress={() => void loadActivities(activityPage + 1)}
        />
      ) : null}
      {!page && !busy ? (
        <RedPacketButton
          variant="outline"
          text={t('common.retry')}
          onPress={() => void loadActivities()}
        />
      ) : null}
      <RedPacketButton variant="ghost" text={t('common.back')} disabled={busy} onPress={onBack} />
    </>
  );
}

function Activity({ activity }: { activity: SocialWalletActivity }) {
  // The kind is shown as it comes, without translation. The two changes are separate from the
  // amount: one tells what the movement did to the available part, the other to the locked part.
  const { kind, asset, amount, availableChange, lockedChange, createdAt } = activity;
  // These go together in one selectable block. If points or orderId is empty or missing, the whole
  // block is left out, and requestId, which stands on its second line, goes with it.
  const { points, orderId, requestId } = activity;
  const t = useT();
  return (
    <View style={[packetStyles.card, { gap: 4 }]}>
      <View style={packetStyles.row}>
        <Text style={{ ...packetTexts.heading, flex: 1 }}>{kind}</Text>
        <Text style={packetTexts.amount}>{`${amount} ${asset}`}</Text>
      </View>
      <Text style={packetTexts.quiet}>
        {[
          t('social.redPacketAvailableChange', { amount: availableChange }),
          t('social.redPacketLockedChange', { amount: lockedChange }),
        ].join(' · ')}
      </Text>
      {points && orderId ? (
        <Text selectable style={packetTexts.small}>
          {`${t('social.redPacketPoints', { points, order: orderId })}\n${requestId}`}
        </Text>
      ) : null}
      <Text style={packetTexts.small}>{formatLocalDateTime(new Date(createdAt))}</Text>
    </View>
  );
}
