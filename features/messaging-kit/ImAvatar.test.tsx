/*
 * Checks that `ImAvatar` passes on a picture's address unchanged, and how it stands in for a
 * missing one.
 */
import { render, screen } from '@testing-library/react-native';
import { ImAvatar } from './ImAvatar';

const PICTURE = 'https://pictures.example/hikers.png';

test.each(['group', 'user'] as const)(
  'the picture of a %s loads from wherever the service keeps it',
  (kind) => {
    const avatar = render(<ImAvatar kind={kind} uri={PICTURE} name="Hikers" />);
    expect(JSON.stringify(avatar.toJSON())).toContain(PICTURE);
  },
);

test('the letter of a group without a picture is only for the eye', () => {
  render(<ImAvatar kind="group" name="Hikers" />);
  // Found only when hidden elements are included, so screen readers skip the letter.
  screen.getByText('H', { includeHiddenElements: true });
  expect(screen.queryByText('H')).toBeNull();
});
