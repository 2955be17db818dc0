/*
 * Draws a sheet as a layer over the whole window: a fading backdrop and, above it, a panel at the
 * bottom that slides and can ride the keyboard. `useSheetMotion` supplies the animated styles, the
 * drag gesture and the answer to whether anything is still drawn. A press on the backdrop, a drag
 * and a dismissal of the layer all end in `onClose`, which only asks. The panel leaves when the
 * owner then passes `isOpen` as false.
 */
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { useT } from '../i18n/t';
import { useDoubleTapPause } from '../modal/useDoubleTapPause';
import { useBrandTokens } from '../theme/themeContext';
import { cn } from '../toolkit/cn';
import { KeyboardStickyView } from '../toolkit/keyboard';
import { Layer } from '../toolkit/layers/Layer';
import { SHEET_CONTENT_CLASS } from './sheetClasses';
import { useSheetMotion } from './useSheetMotion';

export interface SheetFrameProps {
  isOpen: boolean;
  onClose: () => void;
  children: ReactNode;
  contentClassName?: string;
  /**
   * Goes on the panel itself, while `sheetStyle` goes on the view around both backdrop and panel.
   */
  panelStyle: StyleProp<ViewStyle>;
  sheetStyle?: StyleProp<ViewStyle>;
  showHandle: boolean;
  closeOnBackdropPress: boolean;
  ridesKeyboard: boolean;
  disableAnimation?: boolean;
}

/** Backdrop, panel and handle of every bottom sheet. */
export function AnimatedSheetFrame(props: SheetFrameProps) {
  const { isOpen, onClose, disableAnimation = false } = props;
  const motion = useSheetMotion({ isOpen, onClose, disableAnimation });
  // Stays true for the 240 ms of sliding out after `isOpen` turns false, so the children remain
  // mounted until then. With `disableAnimation` they go at once.
  if (!motion.isDrawn) return null;
  return (
    <Layer name="dialog" isModal={isOpen} onDismiss={onClose}>
      <View
        style={[StyleSheet.absoluteFill, props.sheetStyle]}
        // A second press on what is sliding out must not count.
        pointerEvents={isOpen ? 'box-none' : 'none'}
      >
        <Animated.View style={[StyleSheet.absoluteFill, motion.backdropStyle]}>
          <SheetBackdrop disabled={!props.closeOnBackdropPress} onClose={onClose} />
        </Animated.View>
        <KeyboardStickyView
          enabled={props.ridesKeyboard}
          pointerEvents="box-none"
          style={[StyleSheet.absoluteFill, styles.atBottom]}
        >
          <Animated.View style={motion.panelStyle} pointerEvents="box-none">
            <View
              accessibilityViewIsModal
              role={isOpen ? 'dialog' : undefined}
              className={cn(SHEET_CONTENT_CLASS, props.contentClassName)}
              style={props.panelStyle}
            >
              {props.showHandle ? <SheetHandle drag={motion.drag} /> : null}
              {props.children}
            </View>
          </Animated.View>
        </KeyboardStickyView>
      </View>
    </Layer>
  );
}

interface SheetBackdropProps {
  disabled: boolean;
  onClose: () => void;
}

function SheetBackdrop({ disabled, onClose }: SheetBackdropProps) {
  const t = useT();
  const { overlayScrim } = useBrandTokens();
  // While this is true a press does nothing, so the second tap of a double tap that opened the
  // sheet does not close it again.
  const isPaused = useDoubleTapPause();
  return (
    <Pressable
      testID="sheet-backdrop"
      accessibilityRole="button"
      accessibilityLabel={t('common.close')}
      disabled={disabled}
      onPress={isPaused ? undefined : onClose}
      style={[StyleSheet.absoluteFill, { backgroundColor: overlayScrim }]}
    />
  );
}

/** The area to drag by is taller than the bar and reaches into the top of the sheet. */
function SheetHandle({ drag }: { drag: ReturnType<typeof useSheetMotion>['drag'] }) {
  return (
    <View className="z-10 items-center py-[2px]">
      <View className="my-[6px] h-1 w-16 rounded-full bg-brand-safety-card-border" />
      <GestureDetector gesture={drag}>
        <View testID="sheet-handle" style={styles.dragArea} />
      </GestureDetector>
    </View>
  );
}

/**
 * Being absolute, the drag area adds nothing to the layout. It is 28 high where the handle is
 * reckoned as 20, so it covers the top 8 of the content, and it leaves 64 free at each side.
 */
const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  dragArea: { position: 'absolute', top: 0, left: 64, right: 64, height: 28 },
});
