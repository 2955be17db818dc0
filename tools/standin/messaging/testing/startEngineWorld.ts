import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { getImSession } from '@/im/requests/bootstrap';
import { imRequest } from '@/im/requests/imRequest';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { connectImEngine, disconnectImEngine, installImListeners } from '@/im/transport/engine';
import { connectRealtimeTo } from '@/platform/realtime/realtime.node';
import { startStandinForApp } from '../../startStandinForApp';
import type { Group } from '../groups/Group';

/** The whole engine of a user who has signed in, against a messaging service with a second user. */
export async function startEngineWorld() {
  const standin = await startStandinForApp();
  connectRealtimeTo(standin.origin);
  await imRequest('wallet-app/v1/im/bootstrap');
  const person = standin.messaging.people.latest;
  if (!person) throw new Error('Nobody has signed in');
  setImRequestIdentity(person.socialUid, getWalletCoreSessionScope());

  /** What the engine told its listeners since the last start. */
  const heard: ImTransportMessage[] = [];

  /** As the app does when it starts; the archive is what is left of the last run. */
  async function start(): Promise<void> {
    heard.length = 0;
    installImListeners({
      onConnectionStatus: () => undefined,
      onMessage: (message) => heard.push(message),
    });
    const { payload } = await getImSession();
    await connectImEngine(payload);
  }

  /** The app ends and starts again; what happens meanwhile is missed. */
  async function restart(happen = () => {}): Promise<void> {
    disconnectImEngine();
    happen();
    await start();
  }

  const hears = (messageUId: string) =>
    until(() => heard.some((message) => message.messageUId === messageUId));

  /** The second user's, with the user as a member. */
  const createGroup = (): Group => {
    const { friend, groups, desk } = standin.messaging;
    const group = groups.create(friend.person);
    desk.join(person, group);
    return group;
  };

  async function end(): Promise<void> {
    disconnectImEngine();
    await standin.close();
  }

  return {
    ...standin,
    person,
    userId: person.userId,
    heard,
    hears,
    createGroup,
    until,
    start,
    restart,
    end,
  };
}

/** Until the socket has brought what the test waits for. */
async function until(isTrue: () => unknown): Promise<void> {
  while (!isTrue()) await new Promise((resolve) => setTimeout(resolve, 5));
}
