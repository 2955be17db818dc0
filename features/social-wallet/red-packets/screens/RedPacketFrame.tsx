/*
 * Lays the red packet page over the other screens as a modal dialog, with a header, a backdrop and
 * a scrolling body. All ways out, the layer's dismissal, the backdrop and the back control, run
 * through one close function that does nothing while work is going on. The insets of the device go
 * to the header and the scroller, and the notice is passed on to the scroller.
 */
import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Layer } from '@/ui/toolkit/layers/Layer';
import { Pressable } from '@/ui/toolkit/Pressable';
import { redPacketTheme } from '../../../messaging-kit/redPacketTheme';
import { RevealingScroller } from '../../shop/RevealingScroller';

interface RedPacketFrameProps {
  title: string;
  /** Something is at work: it has to end in here. */
  busy: boolean;
  /**
   * Called only when nothing is busy, so the parent needn't guard against closing in the middle of
   * an action.
   */
  onClose: () => void;
  /** Only where a new packet can be begun. */
  onCreate?: () => void;
  /**
   * Differs from a missing onCreate: false keeps the plus visible but faint and off, whereas
   * without onCreate it isn't drawn. An empty view of the same size then takes its place, so that
   * the title stays centred.
   */
  canCreate: boolean;
  /** Names what stands on top, so that the user sees it when it comes. */
  notice: string | null;
  children: ReactNode;
}

/** The page over all screens that holds everything about red packets. It is dark in every theme. */
export function RedPacketFrame(props: RedPacketFrameProps) {
  const { title, busy, onClose, onCreate, canCreate, notice, children } = props;
  const t = useT();
  // The larger of inset and minimum wins: a top inset of 47 is used as it is, while 0 becomes 16,
  // so the content keeps some distance on screens without a cutout.
  const { top, bottom } = useSafeAreaInsets();
  const close = () => {
    // The check is needed beside the disabled buttons, because onDismiss of the layer calls this
    // function without passing through them.
    if (!busy) onClose();
  };
  return (
    <Layer name="dialog" onDismiss={close}>
      <StatusBar style="light" />
      <Pressable
        accessibilityLabel={t('common.close')}
        disabled={busy}
        style={[StyleSheet.absoluteFill, styles.backdrop]}
        onPress={close}
      />
      <View pointerEvents="box-none" style={styles.place}>
        <View
          role="dialog"
          aria-modal
          style={[styles.page, { paddingTop: Math.max(top, MIN_INSET) }]}
        >
          <View style={styles.header}>
            <Pressable
              accessibilityLabel={t('common.close')}
              disabled={busy}
              style={[styles.control, busy && { opacity: 0.5 }]}
              onPress={close}
            >
              <Text style={GLYPH}>‹</Text>
            </Pressable>
            <Text accessibilityRole="header" numberOfLines={2} style={TITLE}>
              {title}
            </Text>
            {onCreate ? (
              <Pressable
                accessibilityLabel={t('social.redPacketSend')}
                disabled={busy || !canCreate}
                style={[styles.control, (busy || !canCreate) && { opacity: 0.45 }]}
                onPress={onCreate}
              >
                <Text style={GLYPH}>+</Text>
              </Pressable>
            ) : (
              <View style={styles.control} />
            )}
          </View>
          <RevealingScroller
            title={title}
            notice={notice}
            bottomInset={Math.max(bottom, MIN_INSET)}
            contentStyle={styles.content}
          >
            {children}
          </RevealingScroller>
        </View>
      </View>
    </Layer>
  );
}

/**
 * The constants from here on are read only when the component renders, by which time the module
 * has run to its end. That is why they can stand below the function.
 */
const MIN_INSET = 16;
const { page, primary } = redPacketTheme;
const GLYPH = { fontSize: 30, lineHeight: 36, color: primary };
const TITLE = {
  flex: 1,
  fontSize: 18,
  lineHeight: 26,
  fontWeight: '700',
  textAlign: 'center',
  color: primary,
} as const;
const styles = StyleSheet.create({
  backdrop: { backgroundColor: '#000000B8' },
  place: { flex: 1, alignItems: 'center' },
  page: { flex: 1, width: '100%', maxWidth: 640, backgroundColor: page },
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 8, paddingBottom: 8 },
  control: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  content: { gap: 16, paddingHorizontal: 16, paddingBottom: 16 },
});
