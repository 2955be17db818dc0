/*
 * Draws a screen with a failing loader inside an error boundary, first unopened and then opened,
 * and finally lets a new try succeed.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useIsFocused } from 'expo-router';
import { FeatureErrorBoundary } from '@/ui/errors/FeatureErrorBoundary';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { laterScreen } from './laterScreen';

jest.mock('expo-router', () => ({ useIsFocused: jest.fn() }));

beforeAll(initI18n);

test('a failed load shows only to whoever has opened the screen, and each try loads again', async () => {
  // React logs errors that a boundary catches, which would fill the test output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  let isOffline = true;
  const Later = laterScreen(async () => {
    // Read at each load, so changing the flag affects the next try only.
    if (isOffline) throw new Error('Loading module failed');
    return () => <Text>the screen</Text>;
  });
  const draw = async (isOpen: boolean) => {
    jest.mocked(useIsFocused).mockReturnValue(isOpen);
    const drawn = (
      <Box>
        <FeatureErrorBoundary code="APP-PAGE-001">
          <Later />
        </FeatureErrorBoundary>
      </Box>
    );
    // The async act lets the load settle before anything is checked. Drawing the same tree again
    // keeps the screen mounted, so the change of focus alone causes the second load.
    await act(async () => screen.rerender(drawn));
  };
  const notice = () => screen.queryByText(t('appRecovery.retry'));

  render(<Box />);
  await draw(false);
  expect(notice()).toBeNull();
  await draw(true);
  expect(notice()).toBeOnTheScreen();

  isOffline = false;
  await act(async () => fireEvent.press(screen.getByText(t('appRecovery.retry'))));
  expect(screen.getByText('the screen')).toBeOnTheScreen();
});
