/*
 * Makes the user wait out a countdown and tick warnings before going on to a secret. The variant
 * picks a set of message keys, and its warning keys serve both as the rows' texts and as the names
 * under which `useEducationGate` remembers the ticks. The hook's answers then drive the check
 * marks, the button label and whether the button can be pressed. No secret passes through here:
 * confirming only calls `onConfirm`.
 */
import '@/ui/i18n/messages/walletDialogs';
import Check from 'lucide-react-native/icons/check';
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { useWindowDimensions } from 'react-native';
import { AppButton } from '../buttons/AppButton';
import { useT } from '../i18n/t';
import { DialogHeader } from '../modal/DialogHeader';
import { DialogShell } from '../modal/DialogShell';
import { getDialogBodyMaxHeight } from '../modal/dialogSize';
import { ModalBody, ModalFooter } from '../modal/Modal';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { cn } from '../toolkit/cn';
import { Icon } from '../toolkit/Icon';
import { Pressable } from '../toolkit/Pressable';
import { useEducationGate } from './useEducationGate';

const MNEMONIC_EDUCATION_COUNTDOWN_SEC = 10;

/**
 * Both variants have the same shape, so the component reads either one without branching. The
 * names of the entries are also the allowed values of the `variant` prop.
 */
const MESSAGE_KEYS = {
  mnemonic: {
    title: 'wallet.mnemonicEduTitle',
    subtitle: 'wallet.mnemonicEduSubtitle',
    warnings: [
      'wallet.mnemonicEduItemAnyone',
      'wallet.mnemonicEduItemOfficial',
      'wallet.mnemonicEduItemNoCapture',
    ],
    confirm: 'wallet.mnemonicEduConfirm',
  },
  privateKey: {
    title: 'wallet.privateKeyEduTitle',
    subtitle: 'wallet.privateKeyEduSubtitle',
    warnings: [
      'wallet.privateKeyEduItemAnyone',
      'wallet.privateKeyEduItemOfficial',
      'wallet.privateKeyEduItemNoCapture',
    ],
    confirm: 'wallet.privateKeyEduConfirm',
  },
} as const;

interface MnemonicEducationGateProps {
  /**
   * Going from false to true clears the ticks and restarts the countdown.
   */
  isOpen: boolean;
  onClose: () => void;
  /**
   * `onClose` is not called after it, so the caller has to close the gate itself.
   */
  onConfirm: () => void;
  /**
   * A new value restarts an open gate. With 0 there is no wait and only the ticks count.
   */
  countdownSec?: number;
  variant?: keyof typeof MESSAGE_KEYS;
}

/** Stands before a recovery phrase or a private key is shown. */
export function MnemonicEducationGate(props: MnemonicEducationGateProps) {
  const { isOpen, onClose, onConfirm, variant = 'mnemonic' } = props;
  const { countdownSec = MNEMONIC_EDUCATION_COUNTDOWN_SEC } = props;
  const t = useT();
  const window = useWindowDimensions();
  const keys = MESSAGE_KEYS[variant];
  // Ticks are kept by message key, not by translated text, so they don't depend on the language.
  const gate = useEducationGate(isOpen, countdownSec, keys.warnings);
  // A press on the backdrop is ruled out as a way to close, but the header's close button still
  // leads to `onClose`. The button shows the remaining seconds until they reach 0, then the
  // confirm text, and stays disabled as long as a tick is missing.
  return (
    <DialogShell isOpen={isOpen} onClose={onClose} preventBackdropClose>
      <DialogHeader title={t(keys.title)} showCloseButton onClose={onClose} />
      <ModalBody
        className="mt-4 mb-2 w-full"
        contentContainerClassName="gap-[12px]"
        style={{ maxHeight: getDialogBodyMaxHeight(window.height) }}
      >
        <Box className="flex-row items-start gap-[8px]">
          <Icon as={ShieldAlert} size={18} className="text-brand-warning-accent" />
          <Text className="flex-1 text-[13px] leading-[18px] text-fg-secondary">
            {t(keys.subtitle)}
          </Text>
        </Box>
        {keys.warnings.map((warning) => (
          <WarningRow
            key={warning}
            text={t(warning)}
            isTicked={gate.isTicked(warning)}
            onPress={() => gate.toggle(warning)}
          />
        ))}
      </ModalBody>
      <ModalFooter className="w-full pt-2">
        <AppButton
          className="flex-1"
          disabled={!gate.canConfirm}
          onPress={onConfirm}
          text={
            gate.secondsLeft > 0
              ? t('wallet.mnemonicEduConfirmCountdown', { seconds: gate.secondsLeft })
              : t(keys.confirm)
          }
        />
      </ModalFooter>
    </DialogShell>
  );
}

interface WarningRowProps {
  text: string;
  isTicked: boolean;
  onPress: () => void;
}

/**
 * Keeps no state of its own. The whole row is the press target, and the role with `aria-checked`
 * tells a screen reader what the drawn box shows.
 */
function WarningRow({ text, isTicked, onPress }: WarningRowProps) {
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={text}
      aria-checked={isTicked}
      onPress={onPress}
      className="min-h-[44px] w-full flex-row items-start gap-[10px] rounded-[12px] border border-brand-safety-card-border bg-brand-safety-card-surface px-[12px] py-[10px]"
    >
      <Box
        className={cn(
          'mt-[1px] h-[20px] w-[20px] items-center justify-center rounded-[6px] border-[1.5px]',
          isTicked
            ? 'border-brand-primary-border bg-brand-primary-border'
            : 'border-brand-safety-card-border',
        )}
      >
        {isTicked ? (
          <Icon as={Check} size={12} strokeWidth={3} className="text-brand-page-bg" />
        ) : null}
      </Box>
      <Text className="flex-1 text-[13px] leading-[18px] text-fg-primary">{text}</Text>
    </Pressable>
  );
}
