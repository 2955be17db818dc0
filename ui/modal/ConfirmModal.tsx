/*
 * Draws a dialog with a title, a scrolling body and a single confirm button. It keeps no state of
 * its own: the caller holds `isOpen` and has to change it in answer to `onClose`, which the close
 * button, the backdrop and the back request share.
 */
import type { ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';
import { AppButton } from '../buttons/AppButton';
import { useT } from '../i18n/t';
import { DialogHeader } from './DialogHeader';
import { DialogShell } from './DialogShell';
import { getDialogBodyMaxHeight } from './dialogSize';
import { ModalBody, ModalFooter } from './Modal';

interface ConfirmModalProps {
  title: string;
  confirmText?: string;
  isOpen: boolean;
  isDisabled?: boolean;
  /**
   * The close button is shown even without this, and then does nothing.
   */
  onClose?: () => void;
  /** The dialog stays open: the caller closes it. */
  onConfirm?: () => void;
  children?: ReactNode;
}

export function ConfirmModal(props: ConfirmModalProps) {
  const { title, confirmText, isOpen, isDisabled, onClose, onConfirm, children } = props;
  const t = useT();
  // Follows the window, so the body's limit changes when the device is turned: a height of 800
  // gives a panel of at most 640 and a body of at most 416.
  const window = useWindowDimensions();
  return (
    <DialogShell isOpen={isOpen} onClose={() => onClose?.()}>
      <DialogHeader title={title} showCloseButton onClose={onClose} />
      <ModalBody
        className="mt-5 mb-4 w-full"
        showsVerticalScrollIndicator
        style={{ maxHeight: getDialogBodyMaxHeight(window.height) }}
      >
        {children}
      </ModalBody>
      <ModalFooter className="w-full">
        <AppButton
          className="flex-1"
          text={confirmText ?? t('common.confirm')}
          disabled={isDisabled}
          onPress={onConfirm}
        />
      </ModalFooter>
    </DialogShell>
  );
}
