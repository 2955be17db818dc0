/*
 * Draws a centred alert: an optional icon, a title, a body limited in height and one or two
 * buttons. `AlertModal` sizes the panel from the window and passes all its props on to
 * `AlertButtons`, which settles the labels, whether there is a cancel button and how the buttons
 * are laid out. Nothing is stored here: a press only reports through the callbacks, so the alert
 * stays until the caller answers `onClose` by changing `isOpen`.
 */
import type { ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';
import { AppButton } from '../buttons/AppButton';
import { useT } from '../i18n/t';
import { translateSystemMessage } from '../i18n/translateSystemMessage';
import { DIALOG_CANCEL_BTN_CLASS, DIALOG_CANCEL_TEXT_CLASS } from '../modal/dialogClasses';
import {
  getDialogBodyMaxHeight,
  getDialogContentWidth,
  getOverlayPanelMaxHeight,
} from '../modal/dialogSize';
import { Modal, ModalBackdrop, ModalBody, ModalContent } from '../modal/Modal';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { Button } from '../toolkit/Button';
import { cn } from '../toolkit/cn';
import { Heading } from '../toolkit/Heading';
import { Icon, type IconGlyph } from '../toolkit/Icon';

interface AlertModalProps {
  isOpen: boolean;
  /** Also called after either button. */
  onClose: () => void;
  /**
   * Title and message both go through `translateSystemMessage`, so a known system text shows in
   * the current language.
   */
  title: string;
  message?: string;
  /** Drawn under the message. */
  children?: ReactNode;
  icon?: IconGlyph;
  /** Classes that tint the icon. */
  iconColor?: string;
  confirmText?: string;
  confirmVariant?: 'primary' | 'destructive';
  onConfirm?: () => void;
  /** With this or `onCancel`, the alert has a cancel button. */
  cancelText?: string;
  onCancel?: () => void;
  /**
   * Switches only the scroll indicator; the body keeps its height limit either way.
   */
  scrollableMessage?: boolean;
}

export function AlertModal(props: AlertModalProps) {
  const { isOpen, onClose, title, message, children, icon, scrollableMessage = true } = props;
  const window = useWindowDimensions();
  const width = getDialogContentWidth(window.width);
  return (
    <Modal isOpen={isOpen} onClose={onClose}>
      <ModalBackdrop />
      <ModalContent
        className="items-center rounded-[28px] bg-brand-cancel-surface px-[20px] py-[24px]"
        style={{ width, maxWidth: width, maxHeight: getOverlayPanelMaxHeight(window.height) }}
      >
        <Box className="w-full items-center gap-2">
          {icon ? (
            <Icon
              as={icon}
              size="xl"
              className={cn('mb-1', props.iconColor ?? 'text-brand-primary-border')}
            />
          ) : null}
          <Heading size="md" className="text-center">
            {translateSystemMessage(title)}
          </Heading>
        </Box>
        <ModalBody
          className="mt-3 mb-2 w-full"
          showsVerticalScrollIndicator={scrollableMessage}
          style={{ maxHeight: getDialogBodyMaxHeight(window.height) }}
        >
          {message ? (
            <Text className="text-center text-sm leading-5 text-fg-secondary">
              {translateSystemMessage(message)}
            </Text>
          ) : null}
          {children}
        </ModalBody>
        <AlertButtons {...props} />
      </ModalContent>
    </Modal>
  );
}

function AlertButtons(props: AlertModalProps) {
  const { onClose, onConfirm, onCancel, confirmVariant } = props;
  const t = useT();
  // `onCancel` alone gives a cancel button with the default label; an empty `cancelText` alone
  // gives none.
  const hasCancel = Boolean(props.cancelText) || onCancel !== undefined;
  // `||` rather than `??`, so an empty label falls back to the default too.
  const confirmText = props.confirmText || t('common.confirm');
  const cancelText = props.cancelText || t('common.cancel');
  // Measured on the final labels, after the fallbacks. A single button never stacks.
  const isStacked = hasCancel && shouldStackButtons(confirmText, cancelText);
  // Cancel comes first in the tree: left of confirm in a row, and below it when stacked, because
  // the column is reversed.
  return (
    <Box
      className={cn(
        'w-full pt-2',
        isStacked ? 'flex-col-reverse gap-[8px]' : 'flex-row gap-[12px]',
      )}
    >
      {hasCancel ? (
        <Button
          accessibilityLabel={cancelText}
          className={cn(DIALOG_CANCEL_BTN_CLASS, 'min-h-[52px]', !isStacked && 'flex-1')}
          onPress={() => {
            // Runs before `onClose`. `Modal` gets `onClose` alone, so a dismissal that comes from
            // no button skips `onCancel`.
            onCancel?.();
            onClose();
          }}
        >
          <Text className={cn(DIALOG_CANCEL_TEXT_CLASS, 'text-center')}>{cancelText}</Text>
        </Button>
      ) : null}
      <AppButton
        text={confirmText}
        intent={confirmVariant === 'destructive' ? 'danger' : 'brand'}
        className={cn('min-h-[52px] rounded-[28px]', !isStacked && 'w-auto flex-1')}
        onPress={() => {
          // The action is not awaited, and if it throws, `onClose` is not reached.
          onConfirm?.();
          onClose();
        }}
      />
    </Box>
  );
}

/** Longer labels do not fit side by side. */
export function shouldStackButtons(confirmText: string, cancelText: string): boolean {
  // Counts characters, not drawn width: "Confirm" and "Cancel" make 7 + 6 = 13 and stack, while
  // exactly 8 still stays in a row.
  return confirmText.length + cancelText.length > 8;
}
