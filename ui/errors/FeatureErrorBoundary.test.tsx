/*
 * Drives the boundary through two ways out of a failure, the retry button and a changed reset key,
 * using a child that throws for as long as a module flag is set. Each test mounts the child
 * broken, clears the flag and then triggers the redraw.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { FeatureErrorBoundary } from './FeatureErrorBoundary';

let isBroken = true;

function Part() {
  if (isBroken) throw new Error('broken');
  return <Text>the part</Text>;
}

beforeAll(initI18n);
beforeEach(() => {
  isBroken = true;
  // React logs an error even when a boundary catches it, so the expected throws would fill the
  // test output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
});

test('retry draws the part again', () => {
  render(
    <FeatureErrorBoundary code="APP-MEDIA-001" inline>
      <Part />
    </FeatureErrorBoundary>,
  );
  expect(screen.getByText(t('appRecovery.featureUnavailable'))).toBeOnTheScreen();
  // No onBack was given, so the notice leaves that button out.
  expect(screen.queryByText(t('appRecovery.back'))).toBeNull();
  // The flag must clear before the press, or the redrawn child throws again at once.
  isBroken = false;
  fireEvent.press(screen.getByText(t('appRecovery.retry')));
  expect(screen.getByText('the part')).toBeOnTheScreen();
});

test('a new reset key draws the part again', () => {
  const boundary = (resetKey: string) => (
    <FeatureErrorBoundary code="APP-PAGE-001" resetKey={resetKey} onHome={() => {}}>
      <Part />
    </FeatureErrorBoundary>
  );
  const { rerender } = render(boundary('a'));
  expect(screen.getByText(t('appRecovery.home'))).toBeOnTheScreen();
  isBroken = false;
  rerender(boundary('b'));
  expect(screen.getByText('the part')).toBeOnTheScreen();
});
