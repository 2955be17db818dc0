import type { ReactNode } from 'react';
import { type StyleProp, useWindowDimensions, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '../toolkit/keyboard';
import { getSheetContentPaddingBottom } from './bottomInsets';
import { SheetFrame } from './SheetFrame';
import { SheetScrollView } from './SheetScrollView';
import { getSheetMaxHeight, getSheetScrollMaxHeight, resolveSheetPanelStyle } from './sheetSize';

interface SheetShellProps {
  isOpen: boolean;
  /** Asked for by the backdrop, by dragging the sheet down and by the system's back request. */
  onClose: () => void;
  children: ReactNode;
  contentClassName?: string;
  /** Its own bottom padding and maximum height replace the sheet's. */
  contentStyle?: StyleProp<ViewStyle>;
  /** Of the whole sheet: lifts it, for instance. */
  sheetStyle?: StyleProp<ViewStyle>;
  showHandle?: boolean;
  closeOnBackdropPress?: boolean;
  respectBottomSafeArea?: boolean;
  /** False for a sheet that holds its own list. */
  scrollable?: boolean;
  disableAnimation?: boolean;
}

/** A bottom sheet that rides above the keyboard. */
export function SheetShell(props: SheetShellProps) {
  const { children, contentStyle, showHandle = true, scrollable = true, ...frame } = props;
  const { respectBottomSafeArea = true, closeOnBackdropPress = true, ...rest } = frame;
  const { top, bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  // Over an open keyboard a taller one would leave the window at the top.
  const room = height - top - useKeyboardHeight();
  const maxHeight = Math.min(getSheetMaxHeight(height, top), room);
  const padding = respectBottomSafeArea ? getSheetContentPaddingBottom(bottom) : null;
  return (
    <SheetFrame
      {...rest}
      ridesKeyboard
      showHandle={showHandle}
      closeOnBackdropPress={closeOnBackdropPress}
      panelStyle={resolveSheetPanelStyle(maxHeight, padding, contentStyle)}
    >
      {scrollable ? (
        <SheetScrollView maxHeight={getSheetScrollMaxHeight(maxHeight, showHandle)}>
          {children}
        </SheetScrollView>
      ) : (
        children
      )}
    </SheetFrame>
  );
}
