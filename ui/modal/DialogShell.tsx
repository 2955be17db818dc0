import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { KeyboardAvoidingView } from '../toolkit/keyboard';
import { getDialogContentWidth, getOverlayPanelMaxHeight } from './dialogSize';
import { Modal, ModalBackdrop, ModalContent } from './Modal';

interface DialogShellProps {
  isOpen: boolean;
  onClose: () => void;
  /** A press beside the panel does nothing; the back request still asks to close. */
  preventBackdropClose?: boolean;
  /** Negative lifts the panel, as far as there is room above it. */
  contentOffsetY?: number;
  children: ReactNode;
}

/** The frame of the app's dialogs; the panel stays in view above the keyboard. */
export function DialogShell(props: DialogShellProps) {
  const { isOpen, onClose, preventBackdropClose = false, contentOffsetY = 0, children } = props;
  const window = useWindowDimensions();
  const width = getDialogContentWidth(window.width);
  return (
    <Modal isOpen={isOpen} onClose={onClose}>
      <ModalBackdrop disabled={preventBackdropClose} />
      <KeyboardAvoidingView behavior="height" pointerEvents="box-none" style={styles.layer}>
        <Space atLeast={2 * contentOffsetY} />
        <ModalContent
          className="items-center rounded-[28px] shrink bg-brand-cancel-surface px-[16px] py-[18px]"
          style={{ width, maxWidth: width, maxHeight: getOverlayPanelMaxHeight(window.height) }}
        >
          {children}
        </ModalContent>
        <Space atLeast={-2 * contentOffsetY} />
      </KeyboardAvoidingView>
    </Modal>
  );
}

/** Shares what the panel leaves free; where that is too little, this gives way before the panel does. */
function Space({ atLeast }: { atLeast: number }) {
  return <View pointerEvents="none" style={[styles.space, { flexBasis: Math.max(0, atLeast) }]} />;
}

const styles = StyleSheet.create({
  layer: {
    flex: 1,
    width: '100%',
    alignItems: 'center',
    paddingVertical: 16,
  },
  space: { flexGrow: 1, flexShrink: 1000 },
});
