import '@/tools/standin/startStandinForApp';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { delay } from '@/platform/clock/delay';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { GroupMemberTitlesSheet } from './GroupMemberTitlesSheet';

test('a title that was deleted since keeps nobody from getting another one', async () => {
  initI18n();
  await i18n.changeLanguage('en');
  const world = await startChatWorld();
  const group = world.messaging.groups.create(world.person);
  const { friend, desk } = world.messaging;
  desk.join(friend.person, group);
  const [guide, gone] = ['a', 'b'].map((digit) => ({
    titleId: digit.repeat(32),
    name: `Title ${digit}`,
    color: 'green' as const,
    sortOrder: 0,
  }));
  if (!guide || !gone) throw new Error('No titles');
  // The second title stays out of the group, so the sheet knows it only from the member’s own
  // data.
  group.titles = [guide];
  const member = { userId: world.friendId, role: 'member', catalogTitles: [gone] };
  const close = jest.fn();
  const page = () => (
    <GroupMemberTitlesSheet
      groupId={group.id}
      member={member}
      actorRole="owner"
      name="Mei"
      onClose={close}
      onChanged={() => {}}
    />
  );
  renderRoutes({ page }, '/page');
  // The pauses of 300 ms have to pass in real time, first for the reading of the titles and then
  // for the save.
  jest.useRealTimers();
  await act(() => delay(300));
  fireEvent.press(screen.getByRole('checkbox', { name: 'Title a' }));
  fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  await act(() => delay(300));
  expect(close).toHaveBeenCalled();
  expect(group.members.get(world.friendId)?.titles).toEqual([guide]);
  await world.end();
});
