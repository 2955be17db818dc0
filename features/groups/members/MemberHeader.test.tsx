/*
 * Renders the member header behind a route and checks that a question about ending a mute goes
 * away once that mute has run out. Timers are moved by hand, past the end of the mute and then
 * past the closing of the sheet. Afterwards a new mute must start from the unmuted state.
 */
import '@/ui/i18n/messages/groupMembers';
import '@/ui/i18n/messages/memberProfile';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { clock } from '@/platform/clock/clock';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { MemberHeader } from './MemberHeader';

beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});

/**
 * Finds a button by its accessible name, which is why English is set before the test runs.
 */
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

test('who is asked about ending a mute isn’t any more once it is over', async () => {
  // One minute ahead of the app's clock, so advancing by 61 seconds is enough to end the mute.
  const mutedUntil = new Date(clock.now() + 60_000).toISOString();
  const member = { userId: 'u1', nickname: 'Anna', muted: true, mutedUntil };
  const update = jest.fn(async () => true);
  const moderation = {
    member,
    canMute: true,
    canKick: false,
    busy: false,
    reload: () => {},
    update,
  };
  renderRoutes({ member: () => <MemberHeader moderation={moderation} scope="group" /> }, '/member');
  await act(async () => {});
  expect(screen.getByText('1 minute left')).toBeOnTheScreen();
  press('Manage member');
  press('Unmute');
  expect(screen.getByText('Let Anna write in the group again?')).toBeOnTheScreen();
  await act(async () => jest.advanceTimersByTime(61_000));
  expect(screen.queryByText('Muted')).toBeNull();
  // The sheet keeps its last question while it closes, so the text needs another second to leave.
  await act(async () => jest.advanceTimersByTime(1000));
  expect(screen.queryByText('Let Anna write in the group again?')).toBeNull();

  press('Manage member');
  press('Mute');
  await act(async () => press('Mute: 8 hours'));
  // The request carries the member as judged when asked: muted is false although the given record
  // still says true. Eight hours arrive as 480 minutes.
  expect(update).toHaveBeenCalledWith(
    { action: 'mute', member: { ...member, muted: false }, name: 'Anna' },
    480,
  );
});
