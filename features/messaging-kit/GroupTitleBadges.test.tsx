/*
 * Checks which titles `GroupTitleBadges` shows beside a name, which it leaves to the sheet, and
 * which it drops.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { initI18n } from '@/ui/i18n/i18n';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { GroupTitleBadges } from './GroupTitleBadges';

beforeAll(() => initI18n());

const title = (name: string, sortOrder: number) => ({
  titleId: String(sortOrder).repeat(32),
  name,
  color: 'blue',
  sortOrder,
});

test('the first two titles stand beside a name, the others in a sheet', () => {
  // Its order 0 would put it first, if its colour didn't rule it out.
  const wrong = { ...title('Wrong', 0), color: 'pink' };
  renderWithUi(<GroupTitleBadges titles={[title('C', 3), wrong, title('A', 1), title('B', 2)]} />);
  expect(screen.getAllByText(/^[A-Z]$/).map(({ props }) => props.children)).toEqual(['A', 'B']);
  // Three valid titles less the two shown leave one.
  fireEvent.press(screen.getByText('+1'));
  expect(screen.getByText('C')).toBeOnTheScreen();
  expect(screen.queryByText('Wrong')).toBeNull();
});
