/*
 * Draws a dialog layer with a dimmed backdrop over the whole area and a panel of the given width
 * that runs the full height of the left edge. Pressing the backdrop and dismissing the layer both
 * call onClose. It holds no open state, so the parent has to stop drawing it.
 */
import '@/ui/i18n/messages/groupTopicLists';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Layer } from '@/ui/toolkit/layers/Layer';

interface ChannelDrawerProps {
  width: number;
  onClose: () => void;
  children: ReactNode;
}

/** Lies over the chat, at its left edge. Open for as long as it is drawn. */
export function ChannelDrawer({ width, onClose, children }: ChannelDrawerProps) {
  const t = useT();
  return (
    <Layer name="dialog" onDismiss={onClose}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('groupTopics.collapseChannels')}
        style={styles.backdrop}
        onPress={onClose}
      />
      <View accessibilityViewIsModal role="dialog" style={[styles.panel, { width }]}>
        {children}
      </View>
    </Layer>
  );
}

const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.45)' },
  panel: { position: 'absolute', left: 0, top: 0, bottom: 0 },
});
