import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { KeyboardAvoidingView } from '../toolkit/keyboard';
import { getDialogContentWidth, getOverlayPanelMaxHeight } from './dialogSize';
import { Modal, ModalBackdrop, ModalContent } from './Modal';

interface DialogShellProps {
  isOpen: boolean;
  onClose: () => void;
  /** A press beside the panel does nothing; the back request still asks to close. */
  preventBackdropClose?: boolean;
  /** Negative lifts the panel. */
  contentOffsetY?: number;
  children: ReactNode;
}

/** The frame of the app's dialogs; the panel stays in view above the keyboard. */
export function DialogShell(props: DialogShellProps) {
  const { isOpen, onClose, preventBackdropClose, contentOffsetY = 0, children } = props;
  const window = useWindowDimensions();
  const width = getDialogContentWidth(window.width);
  return (
    <Modal isOpen={isOpen} onClose={onClose}>
      <ModalBackdrop onPress={preventBackdropClose ? ignorePress : onClose} />
      <KeyboardAvoidingView behavior="height" pointerEvents="box-none" style={styles.layer}>
        <ModalContent
          className="items-center rounded-[28px] bg-brand-cancel-surface px-[16px] py-[18px]"
          style={{
            width,
            maxWidth: width,
            maxHeight: getOverlayPanelMaxHeight(window.height),
            transform: [{ translateY: contentOffsetY }],
          }}
        >
          {children}
        </ModalContent>
      </KeyboardAvoidingView>
    </Modal>
  );
}

function ignorePress() {}

const styles = StyleSheet.create({
  layer: {
    flex: 1,
    width: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 16,
  },
});
