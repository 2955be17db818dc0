/*
 * Draws the top row of a sheet from the caller's children, a centred title and a close button.
 * `SheetScrollView` knows it by its component type and keeps it above the scrolling content when
 * it comes first; wrapped in another component it would scroll along.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewProps, ViewStyle } from 'react-native';
import { CloseIconButton } from '../buttons/CloseIconButton';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { cn } from '../toolkit/cn';
import { SHEET_HEADER_TITLE_CLASS } from './sheetClasses';

interface SheetHeaderProps {
  title?: string;
  /**
   * Handed straight to the close button, which is drawn even without it unless `showCloseButton`
   * is false.
   */
  onClose?: () => void;
  noBorder?: boolean;
  showCloseButton?: boolean;
  className?: string;
  titleClassName?: string;
  style?: StyleProp<ViewStyle>;
  onLayout?: ViewProps['onLayout'];
  /** Drawn before the title. */
  children?: ReactNode;
}

export function SheetHeader(props: SheetHeaderProps) {
  const { title, onClose, noBorder = false, showCloseButton = true } = props;
  // The title has 28 of side padding on top of the row's 18, which leaves room for the close
  // button.
  return (
    <Box
      onLayout={props.onLayout}
      style={props.style}
      className={cn(
        'min-h-[44px] w-full items-center justify-center px-[18px] pt-[6px] pb-[10px]',
        !noBorder && 'border-b-hairline border-brand-safety-card-border/40',
        props.className,
      )}
    >
      {props.children}
      {title ? (
        <Text
          accessibilityRole="header"
          className={cn(SHEET_HEADER_TITLE_CLASS, 'px-[28px]', props.titleClassName)}
        >
          {title}
        </Text>
      ) : null}
      {showCloseButton ? <CloseIconButton onPress={onClose} className="right-4 top-0" /> : null}
    </Box>
  );
}
