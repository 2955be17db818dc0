/*
 * Checks that the root error boundary opens its dialog without a press and that a back request
 * closes it, leaving the home action on screen.
 */
import { act, render, screen } from '@testing-library/react-native';
import { BackHandler } from 'react-native';
import { initI18n } from '../i18n/i18n';
import { t } from '../i18n/t';
import { RootErrorBoundary } from './RouteErrorBoundary';

test('a failed root shows its dialog by itself, and the back request dismisses it', () => {
  initI18n();
  // Set before the render, so that it records the listener registered then.
  const addListener = jest.spyOn(BackHandler, 'addEventListener');
  render(<RootErrorBoundary error={new Error('broken')} retry={async () => {}} />);
  expect(screen.getByText(t('appRecovery.continue'))).toBeOnTheScreen();
  // The second argument of the latest registration is the handler.
  const onBack = addListener.mock.lastCall?.[1];
  act(() => void onBack?.({ type: 'hardwareBackPress', timeStamp: 0 }));
  expect(screen.queryByText(t('appRecovery.continue'))).toBeNull();
  expect(screen.getByText(t('appRecovery.home'))).toBeOnTheScreen();
});
