/*
 * Checks that a dialog ignores presses for the first 400 ms after opening, and that a shield
 * covers the page for as long after it closes. Both tests use the real pause with fake timers, so
 * they can stop one millisecond before its end.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithUi } from '../testing/renderWithUi';
import { ConfirmModal } from './ConfirmModal';

// Other tests press without the pause.
jest.mock('./useDoubleTapPause', () => jest.requireActual('./useDoubleTapPause.ts'));

test('the second tap of the one that opened a dialog neither confirms nor closes it', () => {
  jest.useFakeTimers();
  const calls: string[] = [];
  renderWithUi(
    <ConfirmModal
      title="Exchange points"
      confirmText="Exchange"
      isOpen
      onConfirm={() => calls.push('confirm')}
      onClose={() => calls.push('close')}
    />,
  );
  const pressAll = () => {
    // Matches the whole text, so the title "Exchange points" isn't found instead of the button.
    fireEvent.press(screen.getByText('Exchange'));
    fireEvent.press(screen.getByTestId('dialog-backdrop', { includeHiddenElements: true }));
  };
  pressAll();
  act(() => jest.advanceTimersByTime(399));
  pressAll();
  // Covers two rounds of presses, at 0 and at 399 ms; the third, at 400 ms, is the first to get
  // through.
  expect(calls).toEqual([]);
  act(() => jest.advanceTimersByTime(1));
  pressAll();
  expect(calls).toEqual(['confirm', 'close']);
});

test('the second tap of the one that closed a dialog stays off what lay under it', () => {
  jest.useFakeTimers();
  const dialog = (isOpen: boolean) => <ConfirmModal title="Exchange points" isOpen={isOpen} />;
  const { rerender } = renderWithUi(dialog(true));
  const shield = () => screen.queryByTestId('double-tap-shield');
  expect(shield()).toBeNull();
  // The second round shows that every closing starts a new pause; a shield that kept its finished
  // one would be missing.
  for (const _ of ['once', 'and again']) {
    rerender(dialog(true));
    rerender(dialog(false));
    expect(shield()).toBeOnTheScreen();
    act(() => jest.advanceTimersByTime(400));
    expect(shield()).toBeNull();
  }
});
