/*
 * Draws a tappable row with an icon tile, a title, an optional hint and a chevron, and reports the
 * tap to its parent. It keeps no state and does no navigation itself.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { redPacketTheme } from '../../../messaging-kit/redPacketTheme';
import { packetStyles, packetTexts } from './redPacketLook';

interface NavigationRowProps {
  icon: ReactNode;
  title: string;
  /**
   * Missing and empty text are treated alike: the second line is left out and the title stands
   * alone.
   */
  hint?: string;
  /**
   * Blocks the tap and also adds the off style, so the row looks different while it can't be used.
   */
  disabled?: boolean;
  onPress: () => void;
}

export function NavigationRow({ icon, title, hint, disabled, onPress }: NavigationRowProps) {
  return (
    <Pressable
      disabled={disabled}
      className="active:opacity-80"
      style={[packetStyles.row, styles.row, disabled && packetStyles.off]}
      onPress={onPress}
    >
      <View style={styles.tile}>{icon}</View>
      <View style={packetStyles.fill}>
        <Text style={packetTexts.text}>{title}</Text>
        {hint ? <Text style={packetTexts.small}>{hint}</Text> : null}
      </View>
      <Text style={packetTexts.quiet}>›</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 62, paddingHorizontal: 16, paddingVertical: 10 },
  tile: {
    width: 40,
    height: 40,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: redPacketTheme.mutedSurface,
  },
});
