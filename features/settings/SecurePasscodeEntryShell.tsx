import type { ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { Box } from '@/ui/toolkit/Box';
import { FocusedLayout } from './passcode/FocusedLayout';
import { PasscodeField } from './passcode/PasscodeField';
import { TrayLayout } from './passcode/TrayLayout';

interface SecurePasscodeEntryShellProps {
  /** Step n of m. */
  progressText: string;
  title: string;
  hint: string;
  errorText?: string;
  value: string;
  onChange: (value: string) => void;
  primaryLabel: string;
  onPrimary: () => void;
  primaryDisabled?: boolean;
  primaryLoading?: boolean;
  footerNote?: string;
  /** "focused" keeps the button above the keyboard and draws the progress as a bar. */
  appearance?: 'tray' | 'focused';
  progressCurrent?: number;
  progressTotal?: number;
  inputDisabled?: boolean;
  /** Drawn over the whole page. */
  overlay?: ReactNode;
}

const COMPACT_WINDOW_HEIGHT = 720;

/** One step in which a passcode is typed. Give it a `key` per step, so that each starts masked. */
export function SecurePasscodeEntryShell(props: SecurePasscodeEntryShellProps) {
  const { appearance = 'tray', primaryDisabled, primaryLoading, inputDisabled, overlay } = props;
  const { height } = useWindowDimensions();
  const Layout = appearance === 'focused' ? FocusedLayout : TrayLayout;
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <Layout
        {...props}
        isCompact={height < COMPACT_WINDOW_HEIGHT}
        field={
          <PasscodeField
            value={props.value}
            onChange={props.onChange}
            label={props.title}
            placeholder={props.hint}
            errorText={props.errorText}
            disabled={inputDisabled}
            onSubmit={
              primaryDisabled || primaryLoading || inputDisabled ? undefined : props.onPrimary
            }
          />
        }
        button={
          <AppButton
            text={props.primaryLabel}
            variant="gradient"
            size="lg"
            className="w-full"
            onPress={props.onPrimary}
            disabled={primaryDisabled}
            loading={primaryLoading}
          />
        }
      />
      {overlay}
    </Box>
  );
}
