/*
 * Renders single message rows with a real store and real English texts and checks what people see,
 * press and hear. A shared helper builds the store and fills in the row's props, each test changes
 * just what it is about, and the mocked actions show what the row reports back. Names get special
 * care: a private remark may be displayed but must not leak into a mention.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import type { NativeImCallSummary } from '@/im/model/cards/callSummary';
import { receivedMessage, unsentMessage } from '@/im/model/testing/messageFixtures';
import type { NativeImProfile } from '@/im/requests/nativeImProfile';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import { createNativeImStore, NativeImContext } from '@/im/session/nativeImStore';
import { messagingPayload } from '@/im/session/testing/signIn';
import { keyValue } from '@/platform/key-value/keyValue';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { NativeImChatMessageRow } from './NativeImChatMessageRow';

type RowProps = Parameters<typeof NativeImChatMessageRow>[0];

/**
 * The constant type keeps 'group' a literal, which a plain string wouldn't satisfy.
 */
const inGroup = { conversationKind: 'group', targetId: 'g1' } as const;
const contactCard = { uid: 'P00000001', name: 'Ann' };

/**
 * The changes are spread last, so a test can override any default, including the reactions. The
 * returned mocks are new for each call and need no resetting.
 */
function draw(item: RowProps['item'], changes: Partial<RowProps> = {}) {
  const actions = {
    longPress: jest.fn(),
    react: jest.fn(),
    openLink: jest.fn(),
    mentionUser: jest.fn(),
    retryTranslation: jest.fn(),
    openTranslationSettings: jest.fn(),
  };
  // Two people with different traits: 'pal' is the one with a private remark, 'you' has none.
  const profile = { userId: 'you', nickname: 'Mei', address: '0x1' };
  const friend = { userId: 'pal', nickname: 'Paula' };
  const profiles = new Map<string, NativeImProfile>([
    ['you', profile],
    ['pal', friend],
  ]);
  const payload = messagingPayload('me');
  // Starts from the first state and adds only the account and the profiles, so names are found
  // without any request.
  const store = createNativeImStore({ ...firstNativeImState(), payload, profiles });
  const Row = () => (
    <NativeImContext value={store}>
      <NativeImChatMessageRow
        item={item}
        currentUserId="me"
        reactions={[{ id: '👍', count: 2, mine: false }]}
        formatExactTime={() => 'At noon'}
        canReact
        linksEnabled
        attachmentsEnabled
        actions={actions}
        {...changes}
      />
    </NativeImContext>
  );
  renderRoutes({ row: Row }, '/row');
  return actions;
}

beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
  // The storage key ends in 'me', the same id that the payload and currentUserId use, so the
  // remark belongs to the signed-in user.
  const remarks = { remarks: { pal: 'Boss' }, syncedUserIds: ['pal'] };
  keyValue.set('zant.im.contact-remarks.v2:me', JSON.stringify(remarks));
});

// The profile of 'pal' says Paula. A group name equal to that gives way to the remark Boss;
// Treasurer differs from it and is shown as it is.
test.each([
  ['the user’s own name', 'Paula', 'Boss'],
  ['the name that only the group has', 'Treasurer', 'Treasurer'],
])(
  '%s is shown, and others never get to see what the user calls them',
  (_name, displayName, shown) => {
    const member = { userId: 'pal', displayName };
    const message = receivedMessage({ ...inGroup, senderUserId: 'pal' });
    const { mentionUser } = draw(message, { groupId: 'g1', member });
    const [name] = screen.getAllByLabelText(`Mention ${shown}`);
    if (name) fireEvent.press(name);
    // Not the shown name: for Paula the label says Boss, yet the mention must carry Paula, because
    // others will read it.
    expect(mentionUser).toHaveBeenCalledWith('pal', displayName);
  },
);

test('a tap on a name mentions the person as the group knows them', () => {
  // The group's nickname differs from the profile's on purpose: the label uses Mei, the mention
  // Trail Mei.
  const member = { userId: 'you', nickname: 'Trail Mei' };
  const { mentionUser } = draw(receivedMessage(inGroup), { groupId: 'g1', member });
  const [name] = screen.getAllByLabelText('Mention Mei');
  if (name) fireEvent.press(name);
  expect(mentionUser).toHaveBeenCalledWith('you', 'Trail Mei');
});

test('what a stranger sent stays hidden, but can be dealt with', () => {
  const item = receivedMessage({ contactCard });
  // Switching attachments off is what makes the row hide the contact card behind a hint.
  const { longPress } = draw(item, { attachmentsEnabled: false });
  expect(screen.queryByText('Ann')).toBeNull();
  fireEvent(screen.getByText(/or follow each other/), 'longPress');
  // The row must still hand over the whole message, so that the menu of a hidden one can be
  // opened.
  expect(longPress).toHaveBeenCalledWith(item);
});

// The number is how many reaction chips are expected. Every case gets the same reactions, so a 0
// proves that the row left them out.
test.each([
  ['a message', receivedMessage(), 1],
  ['one that failed', unsentMessage({ delivery: 'failed' }), 0],
  ['a notice', receivedMessage({ ...inGroup, system: true }), 0],
  ['one that was taken back', receivedMessage({ system: true, recalled: 'visible' }), 0],
])('%s tells its time, and shows its reactions only if people can react', (_name, item, chips) => {
  draw(item);
  expect(screen.queryAllByLabelText(/^👍/)).toHaveLength(chips);
  // Checked before the press as well, as a time that is always visible would otherwise pass.
  expect(screen.queryByText('At noon')).toBeNull();
  fireEvent.press(screen.getByText(item.recalled ? /deleted/ : 'Hi'));
  expect(screen.getByText('At noon')).toBeOnTheScreen();
});

test('a call is from whoever called, whoever reported it', () => {
  // The signed-in user is the caller, though the message counts as received. The 61 seconds must
  // come out as 01:01.
  const callSummary: NativeImCallSummary = {
    summaryId: 's1',
    reservationId: 'r1',
    callerUserId: 'me',
    calleeUserId: 'you',
    mediaType: 'audio',
    outcome: 'completed',
    durationSeconds: 61,
    endedAt: 5,
  };
  draw(receivedMessage({ system: true, callSummary }));
  expect(screen.getByText(/01:01/)).toBeOnTheScreen();
  // An avatar that opens Mei's profile would mean that the row took the sender of the report for
  // the caller.
  expect(screen.queryByLabelText('Open Mei’s profile')).toBeNull();
});

test('a picture is one stop for screen readers, and that has a name', () => {
  draw(receivedMessage({ mediaKind: 'image', mediaUri: 'https://pictures.example/hut.png' }), {
    reactions: [],
  });
  // A string type marks a host element. Without that check the components around it, which carry
  // the same props, would be counted too.
  const stops = screen.UNSAFE_root.findAll(
    ({ type, props }) => typeof type === 'string' && props.accessible === true,
  );
  const isNamed = ({ props }: { props: { accessibilityLabel?: string } }) =>
    props.accessibilityLabel !== undefined;
  // The check for every stop also passes on an empty list, so this one makes sure that there is a
  // stop at all.
  expect(stops.some(isNamed)).toBe(true);
  expect(stops.every(isNamed)).toBe(true);
});

test('a text full of links stays light', () => {
  // The text repeats the address 5000 times; a row that made a link of each would be slow to draw.
  const { openLink } = draw(receivedMessage({ text: 'www.a.io/x, '.repeat(5000) }));
  const links = screen.getAllByRole('link');
  expect(links.length).toBeLessThan(100);
  fireEvent.press(screen.getAllByText('www.a.io/x')[0] ?? screen.root);
  // The address arrives as it was written, without the comma that follows it and without an added
  // scheme.
  expect(openLink).toHaveBeenCalledWith('www.a.io/x');
});
