/*
 * Renders `SheetShell` together with its frame, scroll area and header to check closing, scrolling
 * and the height over a keyboard. The tests play the owner: `onClose` merely records the request,
 * and the sheet closes when it is rendered again with `isOpen` false.
 */
import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { Dimensions, ScrollView, StyleSheet } from 'react-native';
import { renderWithUi } from '../testing/renderWithUi';
import { Text } from '../text/Text';
import { setKeyboardHeight } from '../toolkit/keyboard.node';
import { SheetHeader } from './SheetHeader';
import { SheetShell } from './SheetShell';

// Asks for the hook by its full `.ts` name, so that its pause after opening is at work in these
// tests.
jest.mock('../modal/useDoubleTapPause', () => jest.requireActual('../modal/useDoubleTapPause.ts'));

// The keyboard height lives in a module and would otherwise carry over into the next test.
afterEach(() => setKeyboardHeight(0));

test('a sheet asks its owner to close it, unless the backdrop is shut or it has only just opened, and is gone afterwards', () => {
  jest.useFakeTimers();
  const onClose = jest.fn();
  const sheet = (isOpen: boolean, closeOnBackdropPress: boolean) => (
    <SheetShell
      disableAnimation
      isOpen={isOpen}
      onClose={onClose}
      closeOnBackdropPress={closeOnBackdropPress}
    >
      <Text>content</Text>
    </SheetShell>
  );
  const backdrop = () => screen.getByTestId('sheet-backdrop', { includeHiddenElements: true });
  const { rerender } = renderWithUi(sheet(true, false));
  fireEvent.press(backdrop());
  expect(onClose).not.toHaveBeenCalled();
  rerender(sheet(true, true));
  // The backdrop takes presses now, but the clock has not moved since the sheet opened, so the
  // pause swallows this one.
  fireEvent.press(backdrop());
  expect(onClose).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(1000));
  fireEvent.press(backdrop());
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(screen.getByText('content')).toBeOnTheScreen();

  // The accepted press left the content in place; it takes the owner's new `isOpen` to remove it.
  rerender(sheet(false, true));
  act(() => jest.advanceTimersByTime(1000));
  expect(screen.queryByText('content')).toBeNull();
});

test('a long sheet scrolls under its title', () => {
  renderWithUi(
    <SheetShell isOpen onClose={() => {}}>
      <SheetHeader title="Rules" />
      <Text>content</Text>
    </SheetShell>,
  );
  const scrolling = within(screen.UNSAFE_getByType(ScrollView));
  expect(scrolling.getByText('content')).toBeOnTheScreen();
  expect(scrolling.queryByText('Rules')).toBeNull();
  expect(screen.getByText('Rules')).toBeOnTheScreen();
});

test('a long sheet fits between an open keyboard and the top of the window', () => {
  const { height } = Dimensions.get('window');
  setKeyboardHeight(height / 2);
  renderWithUi(
    <SheetShell isOpen onClose={() => {}}>
      <Text>content</Text>
    </SheetShell>,
  );
  const { style } = screen.UNSAFE_getByType(ScrollView).props;
  // Half the window is what the keyboard leaves; the top inset and the handle can only lower the
  // limit further.
  expect(StyleSheet.flatten(style).maxHeight).toBeLessThanOrEqual(height / 2);
});
