/*
 * Lays out the balance card, one main button, the rows to ledger and history, and two small
 * utilities for refresh and details. It keeps no state: what it shows and what each press does
 * come in through the props, which also go on whole to the balance card. The main button changes
 * its role with `opened`, which has three values, undefined standing for a wallet that isn't known
 * yet.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { RedPacketMark } from '../../../messaging-kit/RedPacketMark';
import { redPacketTheme } from '../../../messaging-kit/redPacketTheme';
import { BalanceCard, type BalanceCardProps } from './BalanceCard';
import { NavigationRow } from './NavigationRow';
import { RedPacketAction } from './RedPacketButton';
import { packetStyles, packetTexts } from './redPacketLook';

interface WalletBalancePanelProps extends BalanceCardProps {
  /**
   * Counts only while `opened` is false; an open wallet or an unknown one ignores it.
   */
  canOpen: boolean;
  onOpen: () => void;
  onDeposit: () => void;
  onLedger: () => void;
  onHistory: () => void;
  onRefresh: () => void;
  onDetails: () => void;
}

export function WalletBalancePanel(props: WalletBalancePanelProps) {
  // Undefined with `unavailable` offers a retry. Undefined without it shows the deposit text,
  // disabled, and that matters because the handler is `onOpen` then. False shows the opening text
  // and needs `canOpen`; true enables the deposit. So `opened` must be compared with false and not
  // just tested for truth, or an unknown wallet would be offered for opening.
  const { opened, unavailable, busy, canOpen, onLedger, onHistory, onRefresh } = props;
  const t = useT();
  return (
    <>
      <BalanceCard {...props} />
      {opened === undefined && unavailable ? (
        <RedPacketAction text={t('common.retry')} onPress={onRefresh} />
      ) : (
        <RedPacketAction
          text={t(opened === false ? 'social.redPacketWalletOpen' : 'social.redPacketDeposit')}
          loading={busy}
          disabled={opened === false ? !canOpen : !opened}
          onPress={opened ? props.onDeposit : props.onOpen}
        />
      )}
      <View style={packetStyles.group}>
        <NavigationRow
          icon={<LedgerIcon />}
          title={t('social.redPacketLedger')}
          hint={t('social.redPacketLedgerHint')}
          disabled={busy}
          onPress={onLedger}
        />
        <View style={packetStyles.divided}>
          <NavigationRow
            icon={<RedPacketMark size={28} />}
            title={t('social.redPacketHistory')}
            hint={t('social.redPacketRecordsHint')}
            disabled={busy}
            onPress={onHistory}
          />
        </View>
      </View>
      <View style={[packetStyles.group, styles.utilities]}>
        <Utility
          text={t('social.redPacketRefresh')}
          disabled={busy}
          onPress={onRefresh}
          path="M20 11a8 8 0 0 0-14-4.5L4 9M4 4v5h5M4 13a8 8 0 0 0 14 4.5l2-2.5M20 20v-5h-5"
        />
        <View style={styles.divider} />
        <Utility
          text={t('social.redPacketWalletDetails')}
          disabled={busy}
          onPress={props.onDetails}
          path="M12 11v5M12 7.5v.1"
          isRound
        />
      </View>
    </>
  );
}

interface UtilityProps {
  text: string;
  /**
   * SVG path data in a 24 by 24 box, drawn at 18 by 18; it is stroked, not filled.
   */
  path: string;
  /**
   * Puts a circle of radius 9 around the path, so the path has to fit between 3 and 21 on both
   * axes.
   */
  isRound?: boolean;
  disabled: boolean;
  onPress: () => void;
}

function Utility({ text, path, isRound = false, disabled, onPress }: UtilityProps) {
  return (
    <Pressable
      disabled={disabled}
      className="active:opacity-80"
      style={[styles.utility, disabled && packetStyles.off]}
      onPress={onPress}
    >
      <Svg aria-hidden width={18} height={18} viewBox="0 0 24 24">
        {isRound ? <Circle cx={12} cy={12} r={9} {...LINE} /> : null}
        <Path d={path} {...LINE} />
      </Svg>
      <Text style={{ ...packetTexts.quiet, flexShrink: 1 }}>{text}</Text>
    </Pressable>
  );
}

/**
 * `stroke` stands after the spread of `LINE` because the later prop wins; the other way round the
 * icon would lose its gold.
 */
function LedgerIcon() {
  return (
    <Svg aria-hidden width={24} height={24} viewBox="0 0 24 24">
      <Path d="M6 3h9l4 4v14H6zM9 11h7M9 15h7" {...LINE} stroke={redPacketTheme.gold} />
    </Svg>
  );
}

/**
 * The components above read this only when they render, after the module has run, so its place
 * below them does no harm. `fill: 'none'` is needed because SVG shapes are filled by default, and
 * `as const` keeps 'round' a literal type instead of a plain string.
 */
const LINE = {
  fill: 'none',
  stroke: redPacketTheme.secondary,
  strokeWidth: 1.8,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
} as const;
/**
 * `flex: 1` gives both utilities the same width, with the hairline divider between them.
 */
const styles = StyleSheet.create({
  utilities: { flexDirection: 'row' },
  utility: {
    flex: 1,
    minHeight: 50,
    padding: 10,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  divider: {
    width: StyleSheet.hairlineWidth,
    marginVertical: 12,
    backgroundColor: redPacketTheme.divider,
  },
});
