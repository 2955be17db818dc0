/*
 * A passcode input that takes the focus when it appears, with an error line under it. The error's
 * box keeps its minimum height while empty, so that content below doesn't jump when a short error
 * shows up.
 */
import { SecurePasscodeInput } from '@/ui/secure/SecurePasscodeInput';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';

interface PasscodeFieldProps {
  value: string;
  onChange: (value: string) => void;
  /**
   * Goes to screen readers; this component draws no visible label.
   */
  label: string;
  placeholder: string;
  errorText?: string;
  disabled?: boolean;
  onSubmit?: () => void;
}

export function PasscodeField({ label, errorText, ...props }: PasscodeFieldProps) {
  return (
    <Box className="w-full gap-[8px]">
      <SecurePasscodeInput {...props} autoFocus accessibilityLabel={label} />
      <Box className="min-h-5">
        {errorText ? (
          <Text className="text-sm text-error-500" accessibilityRole="alert">
            {errorText}
          </Text>
        ) : null}
      </Box>
    </Box>
  );
}
