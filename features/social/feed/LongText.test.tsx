/*
 * Checks that a long text starts cut to 20 lines and loses the limit once it is pressed.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { LongText } from './LongText';

test('a text of thousands of lines fills no list, and shows whole after a press', () => {
  render(<LongText text={'A\n'.repeat(5000)} style={{}} />);
  const lines = () => screen.getByText(/^A/).props.numberOfLines;
  expect(lines()).toBe(20);
  fireEvent.press(screen.getByText(/^A/));
  expect(lines()).toBeUndefined();
});
