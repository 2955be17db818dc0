/*
 * Asks for the new passcode twice and hands it on once both entries agree. Both values stay in
 * this component until then, so leaving the step early passes nothing to the wizard. The button
 * and the keyboard's done key share one `submit`.
 */
import { useState } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { isConfirmationWrong, PASSCODE_MIN_LENGTH } from '@/ui/secure/passcodeRules';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { SecretField } from '../page/SecretField';
import { UpgradePage } from '../page/UpgradePage';

interface PasscodeStepProps {
  /**
   * Used just for the wording of the intro.
   */
  walletCount: number;
  /**
   * Gets a passcode that is long enough and was confirmed, so the receiver needn't compare
   * anything.
   */
  onSubmit: (pin: string) => void;
}

/** The one passcode that takes the place of all old passwords. */
export function PasscodeStep({ walletCount, onSubmit }: PasscodeStepProps) {
  const t = useT();
  const [pin, setPin] = useState('');
  const [confirmPin, setConfirmPin] = useState('');
  // One flag for both fields, so they are shown and hidden together. Only the first field gets the
  // switch.
  const [isRevealed, setIsRevealed] = useState(false);
  // The length is tested on the first entry alone, since the second must equal it. '123456'
  // followed by '12345' keeps the button disabled. Whether the mismatch is also put into words is
  // decided apart from this, by `isConfirmationWrong`.
  const isValidPin = pin.length >= PASSCODE_MIN_LENGTH && confirmPin === pin;
  // Checks again because the done key of the second field gets here without passing the disabled
  // button.
  const submit = () => {
    if (isValidPin) onSubmit(pin);
  };
  return (
    <UpgradePage
      text={t('wallet.upgradeWizardPasscodeIntro', { count: walletCount })}
      footer={
        <AppButton
          variant="gradient"
          size="lg"
          text={t('common.next')}
          disabled={!isValidPin}
          onPress={submit}
        />
      }
    >
      <Box className="gap-[8px]">
        <Text size="sm" className="font-semibold">
          {t('wallet.setupAppPasscodeLabel')}
        </Text>
        <SecretField
          label={t('wallet.setupAppPasscodeLabel')}
          placeholder={t('wallet.setupAppPasscodePlaceholder')}
          value={pin}
          onChange={setPin}
          isRevealed={isRevealed}
          onToggleReveal={() => setIsRevealed(!isRevealed)}
        />
      </Box>
      <Box className="gap-[8px]">
        <Text size="sm" className="font-semibold">
          {t('wallet.setupConfirmAppPasscodeLabel')}
        </Text>
        <SecretField
          label={t('wallet.setupConfirmAppPasscodeLabel')}
          placeholder={t('wallet.setupConfirmAppPasscodePlaceholder')}
          value={confirmPin}
          onChange={setConfirmPin}
          isRevealed={isRevealed}
          onSubmit={submit}
        />
        {isConfirmationWrong(pin, confirmPin) ? (
          <Text size="sm" accessibilityRole="alert" className="text-error-500">
            {t('wallet.passcodeMismatch')}
          </Text>
        ) : null}
      </Box>
      <Text size="sm" className="text-fg-muted">
        {t('wallet.setupAppPasscodeHelper')}
      </Text>
    </UpgradePage>
  );
}
