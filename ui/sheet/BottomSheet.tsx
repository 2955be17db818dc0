/*
 * Works out the size of a bottom sheet from the window, the insets and the keyboard, then leaves
 * the drawing to `SheetFrame`. `resolveBottomSheetSize` returns the style of the panel and a
 * maximum height, from which the limit of the scroll area is derived. The keyboard has a say only
 * with `avoidKeyboard`.
 */
import type { ReactNode } from 'react';
import { type StyleProp, useWindowDimensions, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '../toolkit/keyboard';
import { SheetFrame } from './SheetFrame';
import { SheetScrollView } from './SheetScrollView';
import { getSheetScrollMaxHeight, resolveBottomSheetSize } from './sheetSize';

interface BottomSheetProps {
  isOpen: boolean;
  onClose: () => void;
  children: ReactNode;
  contentClassName?: string;
  contentStyle?: StyleProp<ViewStyle>;
  showHandle?: boolean;
  closeOnBackdropPress?: boolean;
  respectBottomSafeArea?: boolean;
  scrollable?: boolean;
  /** The share of the window that the sheet always takes. */
  heightRatio?: number;
  /** Rides above the keyboard and shrinks to the space that is left. */
  avoidKeyboard?: boolean;
}

export function BottomSheet(props: BottomSheetProps) {
  const { children, contentStyle, heightRatio, avoidKeyboard = false, ...rest } = props;
  const { showHandle = true, scrollable = true, respectBottomSafeArea = true, ...frame } = rest;
  const insets = useSafeAreaInsets();
  const { maxHeight, panelStyle } = resolveBottomSheetSize(
    { height: useWindowDimensions().height, topInset: insets.top, bottomInset: insets.bottom },
    {
      heightRatio,
      avoidKeyboard,
      respectBottomSafeArea,
      contentStyle,
      keyboardHeight: useKeyboardHeight(),
    },
  );
  // The scroll area otherwise keeps at least 160. With `avoidKeyboard` that floor is 0, so a sheet
  // squeezed to 100 gives its content 80 below the handle instead of 160, which would not fit.
  return (
    <SheetFrame
      {...frame}
      ridesKeyboard={avoidKeyboard}
      showHandle={showHandle}
      closeOnBackdropPress={props.closeOnBackdropPress ?? true}
      panelStyle={panelStyle}
    >
      {scrollable ? (
        <SheetScrollView
          maxHeight={getSheetScrollMaxHeight(maxHeight, showHandle, avoidKeyboard ? 0 : 160)}
        >
          {children}
        </SheetScrollView>
      ) : (
        children
      )}
    </SheetFrame>
  );
}
