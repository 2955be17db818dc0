/*
 * Checks the root fallback on its own: the dialog opens without a press, and the back key closes
 * just the dialog, leaving the notice with its home button.
 */
import { act, render, screen } from '@testing-library/react-native';
import { pressBackKey } from '@/platform/back-key/subscribeBackKey.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { RootErrorBoundary } from './RouteErrorBoundary';

test('a failed root shows its dialog by itself, and the back request dismisses it', () => {
  initI18n();
  render(<RootErrorBoundary error={new Error('broken')} retry={async () => {}} />);
  // This label can come from the dialog alone, since the notice gets no onDismiss here.
  expect(screen.getByText(t('appRecovery.continue'))).toBeOnTheScreen();
  act(() => void pressBackKey());
  expect(screen.queryByText(t('appRecovery.continue'))).toBeNull();
  expect(screen.getByText(t('appRecovery.home'))).toBeOnTheScreen();
});
