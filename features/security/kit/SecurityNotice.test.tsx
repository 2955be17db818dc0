/*
 * Follows the notice through a series of counts after one press, with navigation mocked so that no
 * page opens.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { SecurityNotice } from './SecurityNotice';

test('once pressed, the notice stays away until there is more to tell', () => {
  jest.spyOn(router, 'navigate').mockImplementation();
  const { rerender } = renderWithUi(<SecurityNotice unreadCount={2} />);
  fireEvent.press(screen.getByRole('button'));
  // Pressed at 2, the mark falls to 1 along with the count, so the last 2 is news again, though
  // the earlier 2 wasn't.
  const isThere = (unreadCount: number | undefined) => {
    rerender(<SecurityNotice unreadCount={unreadCount} />);
    return screen.queryByRole('button') !== null;
  };
  // Locked in between; one event read; another one happens.
  expect([2, undefined, 2, 1, 2].map(isThere)).toEqual([false, false, false, false, true]);
});
