/*
 * Checks which text reaches `onChangeText`: only a 'decimal-pad' field turns a comma into a point,
 * and not beside a point. The field stands without an `Input`, on the default frame.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { InputField } from './Input';

test.each([
  ['decimal-pad', '0,5', '0.5'],
  ['decimal-pad', '1,000.5', '1,000.5'],
  ['default', 'a,b', 'a,b'],
] as const)('a %s field takes "%s" as "%s"', (keyboardType, typed, text) => {
  const onChangeText = jest.fn();
  renderWithUi(
    <InputField testID="field" keyboardType={keyboardType} onChangeText={onChangeText} />,
  );
  fireEvent.changeText(screen.getByTestId('field'), typed);
  expect(onChangeText).toHaveBeenCalledWith(text);
});
