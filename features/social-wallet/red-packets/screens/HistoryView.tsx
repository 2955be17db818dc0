/*
 * Lists red packets under two tabs, received and sent, and opens the one that is tapped. The
 * caller says which tab is shown, while the controller owns the records, the paging and the error.
 * A tap on a tab only asks the controller to load that view; the highlight moves when the caller
 * passes a new value for shown. While the controller is busy, tabs, rows and the button for more
 * are off.
 */
import { StyleSheet, View } from 'react-native';
import type { RedPacketDetail, RedPacketHistoryView } from '@/im/model/money/redPacketRecords';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { formatLocalDateTime } from '../../../messaging-kit/localDateTime';
import { redPacketTheme } from '../../../messaging-kit/redPacketTheme';
import type { ImRedPacketsController } from '../imRedPacketsController';
import { mainAmount, packetStatusKey, wholeAmount } from './describePacket';
import { RedPacketButton } from './RedPacketButton';
import { packetStyles, packetTexts } from './redPacketLook';

/**
 * The literal types kept by "as const" let view go straight to loadHistory and be compared with
 * shown. The array order is the order on screen.
 */
const TABS = [
  { view: 'received', label: 'social.redPacketReceived' },
  { view: 'sent', label: 'social.redPacketSent' },
] as const;

interface HistoryViewProps {
  controller: ImRedPacketsController;
  /**
   * Picks the highlighted tab, the amount in each row and the view that a retry loads again. It
   * has to match the records in the controller: sent rows show wholeAmount, received rows the
   * amount from mainAmount.
   */
  shown: RedPacketHistoryView;
}

/** The packets that the user got and gave. */
export function HistoryView({ controller, shown }: HistoryViewProps) {
  // An empty list has three faces that exclude each other: a spinner while busy, the "none" text
  // when idle without an error, and a retry button when idle with one. Once there are records,
  // none of these is drawn, so loading more keeps the rows in place and shows its progress in the
  // button.
  const { records, hasMore, busy, error, loadHistory, more, openPacket } = controller;
  const t = useT();
  return (
    <>
      <View accessibilityRole="tablist" style={styles.tabs}>
        {TABS.map(({ view, label }) => (
          <Pressable
            key={view}
            accessibilityRole="tab"
            aria-selected={view === shown}
            disabled={busy}
            style={[styles.tab, view === shown && styles.shown]}
            onPress={() => void loadHistory(view)}
          >
            <Text style={view === shown ? packetTexts.heading : packetTexts.quiet}>{t(label)}</Text>
          </Pressable>
        ))}
      </View>
      {records.length > 0 ? (
        <View style={packetStyles.group}>
          {records.map((packet, index) => (
            <PacketRow
              key={packet.id}
              packet={packet}
              amount={shown === 'sent' ? wholeAmount(packet) : mainAmount(packet).amount}
              isFirst={index === 0}
              disabled={busy}
              onPress={() => openPacket(packet.id)}
            />
          ))}
        </View>
      ) : null}
      {records.length === 0 && busy ? <Spinner color={redPacketTheme.gold} /> : null}
      {records.length === 0 && !busy && !error ? (
        <Text style={{ ...packetTexts.quiet, textAlign: 'center' }}>
          {t('social.redPacketNone')}
        </Text>
      ) : null}
      {records.length === 0 && !busy && error ? (
        <RedPacketButton
          variant="outline"
          text={t('common.retry')}
          onPress={() => void loadHistory(shown)}
        />
      ) : null}
      {hasMore ? (
        <RedPacketButton
          variant="outline"
          text={t('common.loadMore')}
          loading={busy}
          onPress={() => void more()}
        />
      ) : null}
    </>
  );
}

interface PacketRowProps {
  packet: RedPacketDetail;
  /**
   * Already chosen by the parent according to the tab; the row only adds the asset after it.
   */
  amount: string;
  /**
   * Rows other than the first get the divided style. With three packets that is index 1 and 2, so
   * nothing is drawn above the top row.
   */
  isFirst: boolean;
  disabled: boolean;
  onPress: () => void;
}

function PacketRow({ packet, amount, isFirst, disabled, onPress }: PacketRowProps) {
  const t = useT();
  // The blessing is read only after scopeRestricted is ruled out. An empty title, whether from a
  // restricted packet or from an empty blessing, falls back to the general title below, because ||
  // treats the empty string as absent.
  const title = packet.scopeRestricted ? '' : packet.blessing;
  return (
    <Pressable
      disabled={disabled}
      className="active:opacity-80"
      style={[packetStyles.row, styles.row, !isFirst && packetStyles.divided]}
      onPress={onPress}
    >
      <View style={packetStyles.fill}>
        <Text numberOfLines={1} style={packetTexts.text}>
          {title || t('social.redPacketTitle')}
        </Text>
        <Text style={packetTexts.small}>
          {`${formatLocalDateTime(new Date(packet.createdAt))} · ${t(packetStatusKey(packet))}`}
        </Text>
      </View>
      <Text style={packetTexts.amount}>{`${amount} ${packet.asset}`}</Text>
      <Text style={packetTexts.quiet}>›</Text>
    </Pressable>
  );
}

/**
 * Each tab has a bottom border of 2, transparent unless selected. Selection changes the colour
 * alone, so the labels don't shift when the tab changes.
 */
const styles = StyleSheet.create({
  tabs: { flexDirection: 'row' },
  tab: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  shown: { borderBottomColor: redPacketTheme.gold },
  row: { minHeight: 62, paddingHorizontal: 16, paddingVertical: 10 },
});
