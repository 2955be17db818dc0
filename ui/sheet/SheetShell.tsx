import type { ReactNode } from 'react';
import { type StyleProp, useWindowDimensions, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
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
  const insets = useSafeAreaInsets();
  const maxHeight = getSheetMaxHeight(useWindowDimensions().height, insets.top);
  const padding = respectBottomSafeArea ? getSheetContentPaddingBottom(insets.bottom) : null;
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
