/*
 * Shows the available and the locked amount of one asset, with a button that unfolds the list of
 * assets to choose from. The card keeps nothing but whether that list is open; asset, amounts and
 * wallet state come in as props, and a choice goes out through onSelectAsset. Amounts appear only
 * when the wallet is known to be opened, and statusKey words that state for the top row.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { RedPacketMark } from '../../../messaging-kit/RedPacketMark';
import { redPacketTheme } from '../../../messaging-kit/redPacketTheme';
import type { NamedAsset } from './listAssets';

export interface BalanceCardProps {
  asset: SocialWalletAsset;
  symbol: string;
  /**
   * Without a text, or unless `opened` is true, a dash is shown. "0.00" is a text like others and
   * does appear.
   */
  available?: string;
  locked?: string;
  /** An account may spend from the wallet; undefined until that was read. */
  opened: boolean | undefined;
  /** The wallet couldn't be read. */
  unavailable: boolean;
  /**
   * Blocks the picker and its options, but doesn't fold an open list.
   */
  busy: boolean;
  assets: readonly NamedAsset[];
  onSelectAsset: (asset: SocialWalletAsset) => void;
}

/** What the wallet holds of one asset, and which one that is. */
export function BalanceCard(props: BalanceCardProps) {
  const { asset, symbol, available, locked, opened, busy, assets, onSelectAsset } = props;
  const t = useT();
  const status = statusKey(props);
  const [isPicking, setPicking] = useState(false);
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <Pressable
          accessibilityLabel={t('social.redPacketAssetPicker')}
          accessibilityValue={{ text: symbol }}
          aria-expanded={isPicking}
          disabled={busy}
          style={styles.picker}
          onPress={() => setPicking(!isPicking)}
        >
          <Text style={STRONG}>{`${symbol} ⌄`}</Text>
        </Pressable>
        <Text style={{ ...LABEL, flex: 1, textAlign: 'right' }}>{status ? t(status) : ''}</Text>
      </View>
      {isPicking ? (
        <View accessibilityRole="radiogroup" style={styles.options}>
          {assets.map((option) => (
            <Pressable
              key={option.asset}
              accessibilityRole="radio"
              aria-checked={option.asset === asset}
              disabled={busy}
              style={styles.option}
              onPress={() => {
                // Also called for the asset that is already selected; the list closes either way.
                onSelectAsset(option.asset);
                setPicking(false);
              }}
            >
              <Text style={{ ...STRONG, flex: 1 }}>{option.symbol}</Text>
              {option.asset === asset ? <Text style={STRONG}>✓</Text> : null}
            </Pressable>
          ))}
        </View>
      ) : null}
      <View style={styles.row}>
        <View style={styles.amount}>
          <Text style={LABEL}>{t('social.redPacketAvailableBalance')}</Text>
          <Text selectable adjustsFontSizeToFit numberOfLines={1} style={AMOUNT}>
            {(opened && available) || NOTHING}
          </Text>
          {opened === false ? (
            <Text style={LABEL}>{t('social.redPacketOpenBalanceHint')}</Text>
          ) : null}
        </View>
        <RedPacketMark size={76} />
      </View>
      <View style={[styles.row, styles.locked]}>
        <Text style={{ ...LABEL, flex: 1 }}>{t('social.redPacketLocked')}</Text>
        <Text selectable style={STRONG}>
          {(opened && locked) || NOTHING}
        </Text>
      </View>
    </View>
  );
}

/**
 * A failed reading outranks `opened`, so the card can say "unavailable" above amounts that it
 * still has. While nothing has been read the result is null, and the label stays empty instead of
 * claiming that the wallet isn't opened.
 */
function statusKey({ unavailable, opened }: BalanceCardProps) {
  if (unavailable) return 'social.redPacketWalletUnavailable';
  if (opened === undefined) return null;
  return opened ? 'social.redPacketWalletReady' : 'social.redPacketWalletNotOpened';
}

const NOTHING = '——';
const { balanceSurface, balanceMuted, balanceInk, balanceSecondary, balanceDivider } =
  redPacketTheme;
/**
 * Plain objects, because some places spread them and add to them; `as const` keeps the font
 * weights as literals, which the style types ask for.
 */
const LABEL = { fontSize: 13, lineHeight: 19, color: balanceSecondary } as const;
const STRONG = { fontSize: 15, lineHeight: 22, fontWeight: '600', color: balanceInk } as const;
const AMOUNT = { fontSize: 32, lineHeight: 42, fontWeight: '700', color: balanceInk } as const;
/**
 * Picker and options are at least 44 high to be easy to hit. The picker's radius of 22 is half of
 * that, which rounds its ends fully.
 */
const styles = StyleSheet.create({
  card: { gap: 12, padding: 16, borderRadius: 16, backgroundColor: balanceSurface },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  picker: {
    minHeight: 44,
    paddingHorizontal: 14,
    borderRadius: 22,
    justifyContent: 'center',
    backgroundColor: balanceMuted,
  },
  options: { borderRadius: 12, backgroundColor: balanceMuted },
  option: { minHeight: 44, paddingHorizontal: 14, flexDirection: 'row', alignItems: 'center' },
  amount: { flex: 1 },
  locked: { paddingTop: 12, borderTopWidth: 1, borderTopColor: balanceDivider },
});
