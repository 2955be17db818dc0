/*
 * Supplies the parts from which dialogs are put together: the layer, the backdrop, the panel and
 * the panel's header, body, footer and close button. The layer hands `onClose` and `size` down
 * through a context, from which the backdrop takes the first and the panel the second. Backdrop
 * and panel each start a pause when they are mounted, so the second tap of a double tap neither
 * closes the dialog nor presses anything in it.
 */
import X from 'lucide-react-native/icons/x';
import { createContext, type ReactNode, use } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet, View, type ViewProps } from 'react-native';
import { useT } from '../i18n/t';
import { rgbaFromHex } from '../theme/rgb';
import { useBrandTokens, useThemeTokenMode } from '../theme/themeContext';
import { cn } from '../toolkit/cn';
import { Icon } from '../toolkit/Icon';
import { Layer } from '../toolkit/layers/Layer';
import { Pressable, type PressableProps } from '../toolkit/Pressable';
import { useDoubleTapPause } from './useDoubleTapPause';

/**
 * A share of the width with an upper limit: `md` takes 400 of 500, but 510 of 800, where 80% would
 * be 640. Only `full` has no limit.
 */
const WIDTH_CLASSES = {
  xs: 'w-[60%] max-w-[360px]',
  sm: 'w-[70%] max-w-[420px]',
  md: 'w-[80%] max-w-[510px]',
  lg: 'w-[90%] max-w-[640px]',
  full: 'w-full',
};

type ModalSize = keyof typeof WIDTH_CLASSES;

interface ModalProps {
  isOpen: boolean;
  /** Asked for by a press beside the panel and by the system's back request. */
  onClose?: () => void;
  size?: ModalSize;
  className?: string;
  children: ReactNode;
}

/**
 * Parts used outside of a `Modal` get the empty default: a backdrop that closes nothing and a
 * panel of size `md`.
 */
const ModalContext = createContext<Pick<ModalProps, 'onClose' | 'size'>>({});

/** The layer of a centred dialog; shows and hides at once. */
export function Modal({ isOpen, onClose, size = 'md', className, children }: ModalProps) {
  // Unmounts the content on closing, so state kept inside it is lost, and the next opening mounts
  // the backdrop and panel anew with a fresh pause.
  if (!isOpen) return null;
  return (
    <Layer name="dialog" onDismiss={onClose}>
      <ModalContext value={{ onClose, size }}>
        <View
          pointerEvents="box-none"
          className={cn('h-full w-full items-center justify-center', className)}
        >
          {children}
        </View>
      </ModalContext>
    </Layer>
  );
}

/** The tinted area around the panel. */
export function ModalBackdrop({ disabled = false }: { disabled?: boolean }) {
  const t = useT();
  const brand = useBrandTokens();
  const mode = useThemeTokenMode();
  const { onClose } = use(ModalContext);
  // During the pause the press handler is left out, while `disabled` is the caller's lasting
  // choice.
  const isPaused = useDoubleTapPause();
  return (
    <Pressable
      testID="dialog-backdrop"
      accessibilityLabel={t('common.close')}
      disabled={disabled}
      onPress={isPaused ? undefined : onClose}
      style={[
        StyleSheet.absoluteFill,
        { backgroundColor: rgbaFromHex(brand.pageBg, mode === 'dark' ? 0.68 : 0.48) },
      ]}
    />
  );
}

/**
 * During the pause the panel and everything in it let touches through. They can then reach the
 * backdrop behind, which is why that one has to pause as well. The caller's props come after the
 * defaults, so passing `pointerEvents` would switch the panel's pause off; `className` is merged
 * instead.
 */
export function ModalContent({ className, ...props }: ViewProps) {
  const mode = useThemeTokenMode();
  const { size = 'md' } = use(ModalContext);
  const isPaused = useDoubleTapPause();
  return (
    <View
      accessibilityViewIsModal
      pointerEvents={isPaused ? 'none' : 'auto'}
      role="dialog"
      {...props}
      className={cn(
        'overflow-hidden rounded-md border bg-background-0 p-6 shadow-lg',
        mode === 'dark'
          ? 'border-brand-safety-card-border/70'
          : 'border-brand-safety-card-border/45',
        WIDTH_CLASSES[size],
        className,
      )}
    />
  );
}

export function ModalHeader({ className, ...props }: ViewProps) {
  return <View {...props} className={cn('flex-row items-center justify-between', className)} />;
}

/**
 * As high as its content, and it shrinks when the panel reaches its limit, so that header and
 * footer keep their place. With taps "handled", a button in the body answers the first press even
 * while the keyboard is open.
 */
export function ModalBody({ className, ...props }: ScrollViewProps) {
  return (
    <ScrollView
      bounces={false}
      overScrollMode="never"
      keyboardShouldPersistTaps="handled"
      {...props}
      className={cn('mt-2 mb-6 shrink grow-0', className)}
    />
  );
}

export function ModalFooter({ className, ...props }: ViewProps) {
  return <View {...props} className={cn('flex-row items-center justify-end gap-2', className)} />;
}

/**
 * Doesn't read the context: the caller has to pass `onPress`. The slop of 8 on each side makes the
 * 28 wide button answer within 44.
 */
export function ModalCloseButton({ className, ...props }: PressableProps) {
  const t = useT();
  const brand = useBrandTokens();
  return (
    <Pressable
      accessibilityLabel={t('common.close')}
      hitSlop={8}
      {...props}
      className={cn(
        'z-10 h-[28px] w-[28px] items-center justify-center rounded-full bg-brand-safety-card-surface active:opacity-70',
        className,
      )}
    >
      <Icon as={X} size={18} color={brand.primaryBorder} />
    </Pressable>
  );
}
