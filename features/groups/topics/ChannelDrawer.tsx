import '@/ui/i18n/messages/groupTopicLists';
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { subscribeBackKey } from '@/platform/back-key/subscribeBackKey';
import { useT } from '@/ui/i18n/t';

interface ChannelDrawerProps {
  width: number;
  onClose: () => void;
  children: ReactNode;
}

/** Lies over the chat, at its left edge. Open for as long as it is drawn. */
export function ChannelDrawer({ width, onClose, children }: ChannelDrawerProps) {
  const t = useT();
  const close = useEffectEvent(onClose);
  useEffect(() => {
    const end = subscribeBackKey(() => {
      close();
      return true;
    });
    return end;
  }, []);
  return (
    <View accessibilityViewIsModal style={styles.overlay}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('groupTopics.collapseChannels')}
        style={styles.backdrop}
        onPress={onClose}
      />
      <View style={[styles.panel, { width }]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, zIndex: 10 },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.45)' },
  panel: { position: 'absolute', left: 0, top: 0, bottom: 0 },
});
