/*
 * Drives the rendered market screen through its stars and tabs, and reads the outcome from the
 * test ids of the cards.
 */
import { fireEvent, screen, within } from '@testing-library/react-native';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { MarketScreen } from './MarketScreen';

const star = (id: string) => within(screen.getByTestId(`market-${id}`)).getByRole('button');
const shownTokens = () =>
  screen.queryAllByTestId(/^market-/).map((card) => card.props.testID.replace('market-', ''));

test('the followed tokens keep the order of the table', () => {
  renderWithUi(<MarketScreen />);
  expect(shownTokens()).toHaveLength(7);
  fireEvent.press(star('uni'));
  fireEvent.press(star('paxg'));
  fireEvent.press(screen.getByRole('tab', { selected: false }));
  // Uni was starred before paxg, yet paxg comes first, as the table itself is filtered. Eth is
  // starred by default.
  expect(shownTokens()).toEqual(['paxg', 'eth', 'uni']);

  // The ids are read once before the loop, so cards that vanish on the way don't disturb it.
  for (const id of shownTokens()) fireEvent.press(star(id));
  expect(shownTokens()).toEqual([]);
  expect(screen.getByText('暂无关注的代币')).toBeTruthy();
});
