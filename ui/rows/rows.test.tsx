/*
 * Checks what callers rely on in the row components: who fills the back button's place, that
 * disabled controls ignore presses, which distances scale, and that the toggle shows its prop.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { changeLanguage, initI18n } from '../i18n/i18n';
import { renderWithUi } from '../testing/renderWithUi';
import { FloatingPageHeader } from './FloatingPageHeader';
import { ListItem } from './ListItem';
import { scaleRowStyle } from './scaleRowStyle';
import { ToggleSwitch } from './ToggleSwitch';

// Awaited, so that the language is English before a test looks for a button named Back.
beforeAll(async () => {
  initI18n();
  await changeLanguage('en');
});

test('a page header has its back button unless the caller fills or empties that place', () => {
  const onBack = jest.fn();
  const { rerender } = renderWithUi(<FloatingPageHeader title="Cards" onBack={onBack} />);
  fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  expect(onBack).toHaveBeenCalledTimes(1);
  // The title is still passed, to show that `center` wins over it.
  rerender(<FloatingPageHeader title="Cards" left={null} center={<Text>Centre</Text>} />);
  expect(screen.queryByRole('button')).toBeNull();
  expect(screen.queryByText('Cards')).toBeNull();
  expect(screen.getByText('Centre')).toBeOnTheScreen();
});

test('a disabled row takes no press', () => {
  const onPress = jest.fn();
  const { rerender } = renderWithUi(<ListItem title="Language" onPress={onPress} disabled />);
  // The press is fired at the text and climbs to the pressable row, where `disabled` stops it.
  fireEvent.press(screen.getByText('Language'));
  expect(onPress).not.toHaveBeenCalled();
  expect(screen.getByRole('button')).toBeDisabled();
  // The same row without `disabled` proves that the prop was what held the press back.
  rerender(<ListItem title="Language" onPress={onPress} />);
  fireEvent.press(screen.getByText('Language'));
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('the inner distances of a row grow with the text, its side margins do not', () => {
  const style = { paddingVertical: 10, marginHorizontal: 16, width: '50%' } as const;
  // At a scale of 1 the very same object must come back, hence `toBe`.
  expect(scaleRowStyle(style, 1)).toBe(style);
  // 10 times 1.3 gives 13. The side margin and the width are absent from the override, so their
  // values in `style` stand.
  expect(scaleRowStyle(style, 1.3)).toEqual([style, { paddingVertical: 13 }]);
});

test('a switch asks for the other position and keeps showing the one it was given', () => {
  const onValueChange = jest.fn();
  const toggle = (disabled: boolean) => (
    <ToggleSwitch
      value
      disabled={disabled}
      onValueChange={onValueChange}
      accessibilityLabel="Mute"
    />
  );
  const { rerender } = renderWithUi(toggle(false));
  fireEvent.press(screen.getByRole('switch', { name: 'Mute' }));
  // The switch is given as on, so the press asks for false.
  expect(onValueChange.mock.calls).toEqual([[false]]);
  // Still on, since `value` was not changed after the press.
  expect(screen.getByRole('switch')).toBeChecked();
  rerender(toggle(true));
  fireEvent.press(screen.getByRole('switch'));
  // The count stays at one: the press on the disabled switch added nothing.
  expect(onValueChange).toHaveBeenCalledTimes(1);
  expect(screen.getByRole('switch')).toBeDisabled();
});
