/*
 * Draws two lists of the same people and follows their names from the service to the screen,
 * through a change and into a second start. Each row notes the name it draws in `draws`, which
 * shows who was redrawn, and recorded requests show how often the service was asked.
 */
import '@/tools/standin/startStandinForApp';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { httpRequests } from '@/platform/http/http.node';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { firstNativeImState } from '../firstNativeImState';
import type { NativeImState } from '../nativeImState';
import { createNativeImStore, NativeImContext } from '../nativeImStore';
import { NativeImSceneActivityContext } from '../sceneFocus';
import { messagingPayload } from '../testing/signIn';
import { setImContactRemark } from './remarks';
import {
  useNativeImContactName,
  useNativeImContactRemarksRefresh,
} from './useNativeImContactRemarks';

// The refresh runs only for a screen in front, so the focus is fixed to true.
jest.mock('expo-router', () => ({ useIsFocused: () => true }));

const draws: string[] = [];

function Name({ userId }: { userId: string }) {
  const name = useNativeImContactName({ userId, nickname: 'Nick' });
  draws.push(name);
  return <Text>{name}</Text>;
}

function List({ userIds }: { userIds: readonly string[] }) {
  useNativeImContactRemarksRefresh();
  return userIds.map((userId) => <Name key={userId} userId={userId} />);
}

/** Two screens with the same people. */
function show(userIds: readonly string[], changes: Partial<NativeImState>) {
  const store = createNativeImStore({ ...firstNativeImState(), ...changes });
  return render(
    <NativeImContext value={store}>
      <NativeImSceneActivityContext value={{ selected: true, visible: true }}>
        <List userIds={userIds} />
        <List userIds={userIds} />
      </NativeImSceneActivityContext>
    </NativeImContext>,
  );
}

test('all names come with one request, one that changes redraws itself alone, and they are there at the next start', async () => {
  const world = await startEngineWorld();
  const { contactNotes, people } = world.messaging;
  const [ann, bob] = [people.add('Ann'), people.add('Bob')];
  contactNotes.note(world.person, ann, 'Annie');
  const payload = { ...messagingPayload(world.userId), socialUid: world.person.socialUid };
  const session = { payloadRef: { current: payload }, generationRef: { current: 1 } };
  const userIds = [ann.userId, bob.userId];

  const screens = show(userIds, { payload, session });
  expect(await screen.findAllByText('Annie')).toHaveLength(2);
  // Both lists ask for a refresh, but the second joins the read of the first.
  expect(httpRequests.filter(({ url }) => url.includes('/contacts/metadata'))).toHaveLength(1);
  draws.length = 0;
  const scope = { key: '1', requireCurrent: () => undefined };
  await act(() => setImContactRemark(world.userId, bob.userId, 'Bobby', scope));
  // Bob's row redraws once in each list. Ann's rows hear of the change too, but their name is the
  // same text, so React leaves them alone.
  expect(draws).toEqual(['Bobby', 'Bobby']);
  screens.unmount();

  draws.length = 0;
  // Without a payload the owner is found through the social uid, which the first screens have
  // remembered.
  show(userIds, { socialIdentityUid: world.person.socialUid });
  // The first two draws are those of the first list. They must have the names at once, Bobby
  // included, so these come from what is already held and not from a request.
  expect(draws.slice(0, 2)).toEqual(['Annie', 'Bobby']);
  await world.end();
});
