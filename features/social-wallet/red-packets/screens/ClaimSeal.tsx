/*
 * Draws the round button that opens a packet and leaves the opening to onPress; while busy it
 * shows a spinner instead of its text.
 */
import { StyleSheet } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { redPacketTheme } from '../../../messaging-kit/redPacketTheme';

interface ClaimSealProps {
  /**
   * Stops presses as `disabled` does, but without fading the seal.
   */
  busy: boolean;
  disabled: boolean;
  onPress: () => void;
}

/** Opens the packet. */
export function ClaimSeal({ busy, disabled, onPress }: ClaimSealProps) {
  const t = useT();
  return (
    <Pressable
      disabled={busy || disabled}
      aria-busy={busy}
      className="active:opacity-80"
      style={[styles.seal, disabled && { opacity: 0.5 }]}
      onPress={onPress}
    >
      {busy ? <Spinner color={onGold} /> : <Text style={LABEL}>{t('social.redPacketClaim')}</Text>}
    </Pressable>
  );
}

const { gold, onGold, onRed } = redPacketTheme;
const LABEL = { fontSize: 22, lineHeight: 30, fontWeight: '700', color: onGold } as const;
/**
 * A radius of 100 is more than half of 96, so the seal is a circle; a longer text widens it into a
 * pill.
 */
const styles = StyleSheet.create({
  seal: {
    minWidth: 96,
    minHeight: 96,
    marginVertical: 8,
    padding: 12,
    borderRadius: 100,
    borderWidth: 3,
    borderColor: onRed,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: gold,
  },
});
