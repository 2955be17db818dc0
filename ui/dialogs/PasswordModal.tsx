/*
 * Collects a password in local state and hands it to `onConfirm`. The keyboard's submit and the
 * button share one `confirm` function, so both obey the same checks. The caller answers through
 * `errorHint`, `confirmDisabled` and `isOpen`.
 */
import { useState } from 'react';
import { AppButton } from '../buttons/AppButton';
import { useT } from '../i18n/t';
import { DialogHeader } from '../modal/DialogHeader';
import { DialogShell } from '../modal/DialogShell';
import { ModalBody, ModalFooter } from '../modal/Modal';
import { PASSCODE_MIN_LENGTH } from '../secure/passcodeRules';
import { SecurePasscodeInput } from '../secure/SecurePasscodeInput';
import { usePreventSensitiveScreenCapture } from '../secure/usePreventSensitiveScreenCapture';
import { Text } from '../text/Text';

interface PasswordModalProps {
  title: string;
  isOpen: boolean;
  onClose: () => void;
  /**
   * Gets the text as typed, untrimmed. The dialog does not close itself afterwards.
   */
  onConfirm: (password: string) => void;
  inputLabel?: string;
  placeholder?: string;
  preventBackdropClose?: boolean;
  showCloseButton?: boolean;
  /** What the caller has to say about the last try. */
  errorHint?: string;
  /** While the caller verifies, or during a lock-out. */
  confirmDisabled?: boolean;
  minLength?: number;
}

/** Asks for the passcode or the wallet password; the caller checks it. */
export function PasswordModal(props: PasswordModalProps) {
  const { title, isOpen, onClose, onConfirm, inputLabel, errorHint } = props;
  const { confirmDisabled = false, minLength = PASSCODE_MIN_LENGTH } = props;
  const t = useT();
  const [password, setPassword] = useState('');
  // Follows `isOpen`, not mounting, so a closed dialog that stays mounted doesn't hold on to the
  // capture block.
  usePreventSensitiveScreenCapture(isOpen, 'password-modal');
  // Clears during render, so a reopened dialog never starts with the old text. The check for a
  // non-empty `password` ends the re-render this causes; without it the update would loop.
  if (!isOpen && password) setPassword('');

  // A password of exactly `minLength` passes: with a minimum of 6, "12345" is blocked and "123456"
  // is not.
  const isBlocked = confirmDisabled || password.length < minLength;
  const confirm = () => {
    // The keyboard's submit doesn't pass through the button's `disabled`, so the check is needed
    // here as well.
    if (isBlocked) return;
    onConfirm(password);
    // The text is dropped as soon as it is handed over, so another try has to be typed anew.
    setPassword('');
  };
  return (
    <DialogShell
      isOpen={isOpen}
      onClose={onClose}
      preventBackdropClose={props.preventBackdropClose}
      contentOffsetY={-100}
    >
      <DialogHeader title={title} showCloseButton={props.showCloseButton} onClose={onClose} />
      <ModalBody className="mt-4 mb-4 w-full" contentContainerClassName="items-center gap-[16px]">
        {inputLabel ? (
          <Text className="text-center text-[15px] font-semibold text-fg-primary">
            {inputLabel}
          </Text>
        ) : null}
        <SecurePasscodeInput
          value={password}
          onChange={setPassword}
          disabled={confirmDisabled}
          autoFocus={isOpen}
          accessibilityLabel={inputLabel || title || t('common.password')}
          placeholder={props.placeholder ?? t('common.inputPasswordPlaceholder')}
          onSubmit={confirm}
        />
        {errorHint ? (
          <Text
            accessibilityLiveRegion="polite"
            className="text-center text-[12px] text-fg-secondary"
          >
            {errorHint}
          </Text>
        ) : null}
      </ModalBody>
      <ModalFooter className="w-full">
        <AppButton
          className="flex-1"
          text={t('common.confirm')}
          disabled={isBlocked}
          onPress={confirm}
        />
      </ModalFooter>
    </DialogShell>
  );
}
