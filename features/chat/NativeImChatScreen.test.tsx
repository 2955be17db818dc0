/*
 * Runs the whole chat screen on a store made by createNativeImStore, with the list's measuring,
 * the capabilities and the start of calls replaced. open() renders the private chat of 'me' with
 * 'you' and returns ways to change the store beneath it. What the two may do to each other comes
 * from caches outside that store, which relate() and govern() fill under the same two ids. The
 * tests then press, type and look for what a user would find.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ImSocialRelationship } from '@/im/model/privateQuota';
import { manyMessages, receivedMessage, unsentMessage } from '@/im/model/testing/messageFixtures';
import type { ImPrivateGovernance } from '@/im/requests/privateGovernanceRecords';
import { NativeImMediaBusyError } from '@/im/rtc/mediaLease';
import {
  invalidateNativeImPrivateAccess,
  privateGovernanceCache,
  privateRelationshipCache,
} from '@/im/session/caches/privateCaches';
import { nativeImResourceScope, privateResourceKey } from '@/im/session/caches/resourceCache';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import type { NativeImState } from '@/im/session/nativeImState';
import { createNativeImStore, NativeImContext } from '@/im/session/nativeImStore';
import { NativeImSceneActivityContext } from '@/im/session/sceneFocus';
import { messagingPayload } from '@/im/session/testing/signIn';
import { httpRequests } from '@/platform/http/http.node';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { getToasts } from '@/ui/toast/toasts';
import { NativeImCallContext } from '../calls/useNativeImCall';
import { NativeImChatScreen } from './NativeImChatScreen';

/**
 * The name has to begin with "mock": Jest lifts jest.mock calls to the top of the module, and
 * refuses a factory that uses other outer variables.
 */
const mockDrawn: string[] = [];

// Nothing is really laid out under Jest, so the list gets its sizes from here. At a height of 800
// with rows of 80 there is room for ten, so the three of MESSAGES all fit.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  const inFrame = (width: number, height: number) => () => ({ x: 0, y: 0, width, height });
  return {
    ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: inFrame(400, 800),
    measureFirstChildLayout: inFrame(400, 800),
    measureItemLayout: inFrame(400, 80),
  };
});
jest.mock('../chat-kit/row/MessageText', () => {
  const { MessageText } = jest.requireActual('../chat-kit/row/MessageText');
  return {
    MessageText: (props: { message: { id: string } }) => {
      // The wrapper isn't memoized, so an id is noted whenever the row around it draws its text
      // anew, even if the real component could have skipped that.
      mockDrawn.push(props.message.id);
      return <MessageText {...props} />;
    },
  };
});

jest.mock('@/im/session/useImCapabilities', () => ({
  useImCapabilities: () => ({ governanceVersion: 1, rtc: true, privateCalls: true }),
}));

const startCall = jest.fn(async () => {});
const KEY = 'private:you';
const MESSAGES = manyMessages(3);

/**
 * The changes are spread last and so win over the defaults. With selected false the chat is
 * mounted as one that is neither in front nor visible.
 */
async function open(changes: Partial<NativeImState> = {}, selected = true) {
  const payload = messagingPayload('me');
  const first = firstNativeImState();
  // The session's ref and the store's payload field below get the same payload. A test that passes
  // another payload changes only the field.
  first.session.payloadRef.current = payload;
  const store = createNativeImStore({
    ...first,
    walletIdentityStatus: 'ready',
    connection: 'connected',
    payload,
    messages: new Map([[KEY, MESSAGES]]),
    historyHasMore: new Map([[KEY, false]]),
    loadConversation: async () => undefined,
    markConversationRead: async () => true,
    ...changes,
  });
  // Made once for each open(), so the component keeps its identity and later store changes update
  // the mounted chat instead of mounting a new one.
  const Chat = () => (
    <NativeImContext value={store}>
      <NativeImCallContext value={{ start: startCall }}>
        <NativeImSceneActivityContext value={{ selected, visible: selected }}>
          <NativeImChatScreen kind="private" targetId="you" onSurfaceReady={() => {}} />
        </NativeImSceneActivityContext>
      </NativeImCallContext>
    </NativeImContext>
  );
  renderRoutes({ chat: Chat }, '/chat');
  // Lets the promises that the first render started settle, so that their updates don't fall into
  // the middle of a test.
  await act(async () => {});
  const change = (next: Partial<NativeImState>) =>
    act(async () => store.publish({ ...store.getSnapshot(), ...next }));
  /** As after a new login of the same user: all is empty for a moment. */
  const renewSession = async () => {
    // Taken before anything is published, since the first change below empties these very fields.
    // The generation goes up first, so both changes are already seen under the new one.
    const { payload: user, connection, messages, session } = store.getSnapshot();
    session.generationRef.current += 1;
    await change({ payload: null, connection: 'connecting', messages: new Map() });
    await change({ payload: user, connection, messages });
  };
  return { change, renewSession };
}

beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});
beforeEach(() => {
  // Emptied in place, because the mocked MessageText pushes into this same array.
  mockDrawn.length = 0;
  // Each test starts out with a friend who may be written to; one that needs less calls relate()
  // again before it opens the chat.
  relate();
});

test('neither typing nor another chat draws a message; one that arrives draws itself alone', async () => {
  const { change } = await open();
  await act(async () => jest.advanceTimersByTime(3000));
  // Compared as sets: which messages were drawn matters here, not how often each was during the
  // first layout.
  expect(new Set(mockDrawn)).toEqual(new Set(['m1', 'm2', 'm3']));
  mockDrawn.length = 0;
  fireEvent.changeText(screen.getByLabelText('Message'), 'Hello');
  expect(screen.getByLabelText('Message')).toHaveDisplayValue('Hello');
  // The map is new but the array under KEY is the same one, so a chat that follows only its own
  // messages has nothing to draw.
  await change({ messages: new Map([[KEY, MESSAGES], elsewhere()]) });
  expect(mockDrawn).toEqual([]);
  const latest = receivedMessage({ id: 'm4', sentTime: 4 });
  // Here the array is new too, while m1 to m3 are still the same objects. Only a row that goes by
  // its message, not by the list, lets m4 be drawn alone.
  await change({ messages: new Map([[KEY, [...MESSAGES, latest]]]) });
  expect(new Set(mockDrawn)).toEqual(new Set(['m4']));
});

test.each([
  ['a failed message can be sent again', true, 1],
  ['but not in a chat that stays mounted behind another one', false, 0],
])('%s', async (_name, selected, times) => {
  const retryMessage = jest.fn(async () => true);
  const failed = unsentMessage({ delivery: 'failed', sdkMessageId: 1 });
  await open({ messages: new Map([[KEY, [failed]]]), retryMessage }, selected);
  fireEvent.press(screen.getByLabelText('Not sent. Tap to see what you can do'));
  // In the chat behind, the button may not be there at all. The query then gives an empty list and
  // the loop does nothing, where getByLabelText would throw.
  for (const button of screen.queryAllByLabelText('Send again')) {
    await act(async () => fireEvent.press(button));
  }
  expect(retryMessage).toHaveBeenCalledTimes(times);
});

test('whoever follows the user meanwhile interrupts nothing that they write or record', async () => {
  const sendText = jest.fn(async () => true);
  await open({ sendText });
  fireEvent.changeText(screen.getByLabelText('Message'), 'Hello');
  // Falls between typing and sending: had the field been taken away while the rights are unknown,
  // the press on Send would find no button or send nothing.
  await act(async () => invalidateNativeImPrivateAccess());
  await act(async () => fireEvent.press(screen.getByLabelText('Send')));
  expect(sendText).toHaveBeenCalledTimes(1);
});

test('what the user is writing outlasts a renewed session', async () => {
  const { renewSession } = await open();
  fireEvent.changeText(screen.getByLabelText('Message'), 'Hello');
  // For a moment there is neither payload nor messages, so this fails if the draft is dropped
  // along with either of them.
  await renewSession();
  expect(screen.getByLabelText('Message')).toHaveDisplayValue('Hello');
});

test('where private chats are switched off for the user, the field tells so', async () => {
  const permissions = { privateChatEnabled: false };
  await open({ payload: { ...messagingPayload('me'), permissions } });
  const reason = 'Private chats are switched off for your account';
  expect(screen.getByText(reason)).toBeOnTheScreen();
  // The reason stands in place of the field, not beside it.
  expect(screen.queryByLabelText('Message')).toBeNull();
});

test('after a login elsewhere nothing goes out; the user learns why, and has the messages back with a press', async () => {
  const sendText = jest.fn(async () => true);
  const error = 'social.messageSignedInElsewhere';
  const refresh = jest.fn(async () => undefined);
  await open({ sendText, connection: 'error', error, refresh });
  fireEvent.changeText(screen.getByLabelText('Message'), 'Hello');
  // This button explains instead of sending, which is why sendText must still be untouched at the
  // end although there is text in the field.
  await act(async () => fireEvent.press(screen.getByLabelText('Why can’t I send?')));
  expect(getToasts()).toMatchObject([{ title: expect.stringContaining('another device') }]);
  fireEvent.press(screen.getByLabelText(/another device.* · Try again$/));
  expect(refresh).toHaveBeenCalledTimes(1);
  expect(sendText).not.toHaveBeenCalled();
});

test('whoever may be called can be, though not written to, and a call that can’t begin says why', async () => {
  // Writing and calling are judged apart: canSend comes from the relationship, canCall from the
  // governance record, and the account's own permissions have to allow calls as well.
  relate({ canSend: false });
  govern({ canCall: true, canSendAttachments: true });
  const permissions = { privateChatEnabled: true, privateCallEnabled: true };
  await open({ payload: { ...messagingPayload('me'), permissions } });
  fireEvent.press(screen.getByLabelText('Attachments and more'));
  // Holds for one call only; after that startCall resolves again for whoever uses it next.
  startCall.mockRejectedValueOnce(new NativeImMediaBusyError());
  await act(async () => fireEvent.press(screen.getByText('Video call')));
  expect(startCall).toHaveBeenCalledWith('you', 'video');
  expect(screen.getByText(/^You’re in a call, recording/)).toBeOnTheScreen();
});

test('who waits for the user’s leave can be let in, and gets nothing but texts until then', async () => {
  // canSendAttachments keeps its default of false, so the menu has only the explanation to offer.
  govern({ incomingRequest: true, requestStatus: 'request' });
  await open();
  expect(screen.getByRole('button', { name: 'Allow chat' })).toBeOnTheScreen();
  fireEvent.press(screen.getByLabelText('Attachments and more'));
  expect(screen.getByText(/^You can send only texts/)).toBeOnTheScreen();
});

test('words that didn’t go out come back', async () => {
  const sendText = jest.fn(() => Promise.reject(new Error('HTTP 500')));
  await open({ sendText });
  // The spaces show what is kept: ' Hello ' goes out as 'Hello', and after the failure it is the
  // trimmed text that returns to the field.
  fireEvent.changeText(screen.getByLabelText('Message'), ' Hello ');
  await act(async () => fireEvent.press(screen.getByLabelText('Send')));
  expect(sendText).toHaveBeenCalledWith('private', 'you', 'Hello', undefined);
  expect(screen.getByLabelText('Message')).toHaveDisplayValue('Hello');
  expect(screen.getByText('The message couldn’t be sent. Please try again.')).toBeOnTheScreen();
});

test('what somebody sends is seen once the user has let them in, followed or not', async () => {
  relate({ friend: false });
  govern({ allowedByMe: true });
  const card = { uid: 'ZP1', name: 'Ann' };
  await open({
    messages: new Map([[KEY, [receivedMessage({ contactCard: card })]]]),
  });
  expect(screen.getByText('Ann')).toBeOnTheScreen();
  // Written while the chat is open. allowedByMe is the one right that differs from the first
  // record, so it alone decides whether the card is seen.
  await act(async () => govern({ allowedByMe: false }));
  expect(screen.queryByText('Ann')).toBeNull();
});

test('an empty chat whose rights can’t be read says so, and reads them again', async () => {
  // Undoes what beforeEach has cached, so the chat must ask for the rights itself, and here it
  // doesn't get them.
  invalidateNativeImPrivateAccess();
  const profiles = new Map([['you', { userId: 'you', socialUid: 'you' }]]);
  await open({ messages: new Map([[KEY, []]]), profiles });
  expect(screen.queryByText(/Say hello/)).toBeNull();
  expect(await screen.findByText(/haven’t loaded yet/)).toBeOnTheScreen();
  // Forgets the requests made while opening, so that those counted below can only have come after
  // this point.
  httpRequests.length = 0;
  await act(async () => fireEvent.press(screen.getByText('Try again')));
  expect(httpRequests).not.toHaveLength(0);
});

/**
 * Scope and id must match the user and the target in open(), or the chat would look under another
 * key and never see the record.
 */
function relate(changes: Partial<ImSocialRelationship> = {}) {
  privateRelationshipCache.write(privateResourceKey(nativeImResourceScope(0, 'me'), 'you'), {
    socialUid: 'you',
    blocked: false,
    following: true,
    follower: true,
    friend: true,
    canSend: true,
    remainingMessages: -1,
    ...changes,
  });
}

/**
 * Writes a whole record, not a change to the last one: whatever isn't named goes back to these
 * defaults, even if an earlier call had set it.
 */
function govern(changes: Partial<ImPrivateGovernance>) {
  privateGovernanceCache.write(privateResourceKey(nativeImResourceScope(0, 'me'), 'you'), {
    allowedByMe: false,
    allowedByPeer: true,
    canReceiveDirectly: false,
    incomingRequest: false,
    canSendAttachments: false,
    canCall: false,
    readReceipts: false,
    typingIndicators: false,
    onlineVisible: false,
    permissionVersion: 1,
    requestStatus: 'none',
    serverNow: new Date().toISOString(),
    ...changes,
  });
}

/**
 * The const assertion keeps this a pair of key and messages, as the Map constructor wants it,
 * instead of a loose array of both.
 */
const elsewhere = () => ['private:other', manyMessages(1)] as const;
