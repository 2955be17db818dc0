/*
 * Presses the button under different props and checks whether onPress runs. Loading blocks a press
 * except with the danger intent, where only `disabled` does.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithUi } from '../testing/renderWithUi';
import { AppButton } from './AppButton';
import type { AppButtonProps } from './buttonLook';

test.each<[Partial<AppButtonProps>, boolean]>([
  [{}, true],
  [{ disabled: true }, false],
  [{ loading: true }, false],
  [{ variant: 'outline', loading: true }, false],
  [{ intent: 'danger', loading: true }, true],
  [{ intent: 'danger', disabled: true }, false],
  [{ variant: 'ghost', loading: true }, false],
])('with %j a press counts: %s', (props, counts) => {
  const onPress = jest.fn();
  renderWithUi(<AppButton {...props} text="Go" onPress={onPress} />);
  fireEvent.press(screen.getByLabelText('Go'));
  // `[[]]` stands for one call without arguments, so passing the press event on would fail, too.
  expect(onPress.mock.calls).toEqual(counts ? [[]] : []);
});
