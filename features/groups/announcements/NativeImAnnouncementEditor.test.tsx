/*
 * Draws the editor over a real `GroupAnnouncements` and a simulated service, and changes the
 * announcement there while the editor is open. The tests pin down what pressing a button sends:
 * the fields the user touched, merged into what stands at that moment. Each test has its own
 * group; the world and the session are shared, and faults are cleared in between.
 */
import '@/tools/standin/startStandinForApp';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { groupMembershipScope } from '@/im/session/groups/groupChanges';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import '@/ui/i18n/messages/groupAnnouncements';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { GroupAnnouncements } from './GroupAnnouncements';
import { NativeImAnnouncementEditor } from './NativeImAnnouncementEditor';

type World = Awaited<ReturnType<typeof startChatWorld>>;

/**
 * The 30 seconds matter: the form shows minutes, so they survive only if an untouched expiry isn't
 * sent back.
 */
const EXPIRY = '2099-01-01T08:00:30.000Z';

let world: World;
let chats: Awaited<ReturnType<World['open']>>;
beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
  world = await startChatWorld();
  chats = await world.open();
});
afterAll(async () => {
  chats.end();
  await world.end();
});
beforeEach(() => world.faults.clear());

/** The editor is open on an announcement that others can change, too. */
async function openEditor(status: 'active' | 'draft') {
  const { groups, announcements } = world.messaging;
  const group = groups.create(world.person, { name: 'Hikers' });
  const text = { title: 'Sunday', content: 'We meet at nine', status, expiresAt: EXPIRY };
  // The service's own record, so assigning to it later plays the part of somebody else's change.
  const sent = announcements.add(group, text);
  await chats.refresh();
  const holder = new GroupAnnouncements({
    groupId: group.id,
    membershipScope: groupMembershipScope(0, world.userId, group.id),
    isCurrent: () => true,
    readAccount: chats.store.getSnapshot,
  });
  const onClose = jest.fn();
  // The editor gets a copy of the record and a fixed null error: later changes don't reach it, and
  // errors are read from the holder instead.
  renderWithUi(
    <NativeImAnnouncementEditor
      item={{ ...sent }}
      busy={false}
      error={null}
      onClose={onClose}
      onSave={(...input) => holder.save(...input)}
    />,
  );
  // Waits until the holder is no longer busy, so expectations see the finished save and not one
  // under way.
  const press = async (name: string) => {
    await act(async () => fireEvent.press(screen.getByRole('button', { name })));
    await act(() => world.until(() => !holder.getState().busy));
  };
  const write = (field: string, value: string) =>
    fireEvent.changeText(screen.getByLabelText(field), value);
  return { group, sent, holder, onClose, press, write };
}

// Only `content` was edited, and the status is left out when a published item is saved as
// published. So the other person's title and their return to draft both stay.
test('"Save" leaves alone what others have changed since the editor opened', async () => {
  const { sent, onClose, press, write } = await openEditor('active');
  write('Text', 'We meet at ten');
  Object.assign(sent, { title: 'Saturday', status: 'draft' });
  await press('Save');
  const change = { title: 'Saturday', content: 'We meet at ten', status: 'draft' };
  expect(sent).toMatchObject({ ...change, expiresAt: EXPIRY });
  expect(onClose).toHaveBeenCalled();
});

// Saving as a draft sends the status explicitly, which overrides the publication, while the
// untouched title keeps its new value.
test('a draft that somebody published meanwhile is one again with "Save draft"', async () => {
  const { sent, press, write } = await openEditor('draft');
  write('Text', 'We meet at');
  Object.assign(sent, { title: 'Saturday', status: 'active' });
  await press('Save draft');
  expect(sent).toMatchObject({ title: 'Saturday', content: 'We meet at', status: 'draft' });
});

// The form still holds the old content and passes its own check. The refusal comes from the
// holder, after merging with the emptied record, so not even the new title is written.
test('a draft whose text somebody has taken out meanwhile isn’t published without one', async () => {
  const { sent, holder, press, write } = await openEditor('draft');
  write('Title', 'Monday');
  sent.content = '';
  await press('Publish announcement');
  expect(sent).toMatchObject({ title: 'Sunday', status: 'draft' });
  expect(holder.getState().error).toEqual(new Error('social.groupAnnouncementRequired'));
});

test('nothing is sent while nobody knows how it stands, nor once it is gone', async () => {
  const { group, sent, holder, onClose, press, write } = await openEditor('active');
  write('Title', 'Monday');
  // The edit has to read the group before it sends anything, so a failed reading stops it short of
  // the update.
  world.faults.add({ path: '*/context', status: 502 });
  await press('Save');
  expect(sent.title).toBe('Sunday');
  // Without this the second press would fail on the reading again and not reach the missing
  // announcement.
  world.faults.clear();
  world.messaging.announcements.remove(group, String(sent.id));
  await press('Save');
  expect(holder.getState().error).toEqual(new Error('social.groupAnnouncementUnavailable'));
  expect(onClose).not.toHaveBeenCalled();
});
