/*
 * Shows a plain message in a `ConfirmModal` that confirms and dismisses through the same
 * `onClose`, so the caller handles one callback.
 */
import { ConfirmModal } from '../modal/ConfirmModal';
import { Text } from '../text/Text';

interface MessageModalProps {
  title: string;
  message: string;
  isOpen: boolean;
  onClose: () => void;
}

export function MessageModal({ title, message, isOpen, onClose }: MessageModalProps) {
  return (
    <ConfirmModal title={title} isOpen={isOpen} onClose={onClose} onConfirm={onClose}>
      <Text className="text-center">{message}</Text>
    </ConfirmModal>
  );
}
