/*
 * Draws a dialog's centred title with an optional close button in the corner. The button is laid
 * over the row, and the title's side padding of 32 keeps text clear of its 28.
 */
import { Heading } from '../toolkit/Heading';
import { ModalCloseButton, ModalHeader } from './Modal';

interface DialogHeaderProps {
  title: string;
  showCloseButton?: boolean;
  onClose?: () => void;
}

export function DialogHeader({ title, showCloseButton = false, onClose }: DialogHeaderProps) {
  return (
    <ModalHeader className="min-h-[28px] w-full">
      <Heading size="md" className="flex-1 px-[32px] text-center font-medium">
        {title}
      </Heading>
      {showCloseButton ? (
        <ModalCloseButton onPress={onClose} className="absolute right-0 top-0" />
      ) : null}
    </ModalHeader>
  );
}
