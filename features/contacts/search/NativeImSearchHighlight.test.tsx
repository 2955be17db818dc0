/*
 * Checks that highlighting renders only the start of a long text.
 */
import { render, screen } from '@testing-library/react-native';
import { NativeImSearchHighlight } from './NativeImSearchHighlight';

test('a message made of matches doesn’t stop the list', () => {
  render(<NativeImSearchHighlight muted value={'ab'.repeat(10_000)} query="a" />);
  // The first 500 of 20,000 characters hold 250 matches.
  expect(screen.getAllByText('a').length).toBeLessThan(300);
});
