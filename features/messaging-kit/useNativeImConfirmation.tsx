import { type ReactNode, useRef, useState } from 'react';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { AlertModal } from '@/ui/dialogs/AlertModal';

interface NativeImConfirmationRequest {
  title: string;
  message: string;
  cancelLabel: string;
  confirmLabel: string;
  /** On by default: most of what is asked about can't be undone. */
  destructive?: boolean;
  onConfirm: () => void;
}

interface NativeImConfirmation {
  showNativeImConfirmation: (request: NativeImConfirmationRequest) => void;
  /** To be drawn by the screen that asks. */
  confirmationDialog: ReactNode;
}

/** Asks before something is done. The question goes with the screen that asked it. */
export function useNativeImConfirmation(): NativeImConfirmation {
  const isFocused = useNativeImSceneFocus();
  const [request, setRequest] = useState<NativeImConfirmationRequest | null>(null);
  const confirmed = useRef<NativeImConfirmationRequest>(undefined);
  if (request && !isFocused) setRequest(null);

  const dismiss = () => setRequest(null);
  const confirm = () => {
    // A second press may come before the dialog is gone.
    if (!request || confirmed.current === request) return;
    confirmed.current = request;
    dismiss();
    request.onConfirm();
  };
  return {
    // A copy, as the same question may be asked again.
    showNativeImConfirmation: (asked) => setRequest({ ...asked }),
    confirmationDialog: request ? (
      <AlertModal
        isOpen
        title={request.title}
        message={request.message}
        cancelText={request.cancelLabel}
        confirmText={request.confirmLabel}
        confirmVariant={request.destructive === false ? 'primary' : 'destructive'}
        onClose={dismiss}
        onConfirm={confirm}
      />
    ) : null,
  };
}
