/*
 * Mounts layers in a `LayerHost` and checks what can be reached, what a back press dismisses,
 * where a screen reader is led and which contexts get through. Most tests build their tree in a
 * small `app` function and render it again with other arguments, so that layers open, close and
 * change within one mounted host. The two tests on screen readers need fake timers, because
 * `ReaderGuide` sends its event only after a delay; they put the real timers back at their end.
 */
import { act, render, screen } from '@testing-library/react-native';
import { createContext, use, useState } from 'react';
import { AccessibilityInfo } from 'react-native';
import { pressBackKey, subscribeBackKey } from '@/platform/back-key/subscribeBackKey.node';
import { FeatureErrorBoundary } from '@/ui/errors/FeatureErrorBoundary';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { HiddenHeading } from '@/ui/text/HiddenHeading';
import { Text } from '@/ui/text/Text';
import { carryIntoLayers } from './carryIntoLayers';
import { Layer } from './Layer';
import { LayerHost } from './LayerHost';

/**
 * `act` flushes what the listeners change before the next expectation runs. `void` drops the
 * result of the press, so that `act` gets nothing back from its callback.
 */
const pressBack = () => act(() => void pressBackKey());

test('nothing that is open can be reached or dismissed while the lock is up', () => {
  const closeDialog = jest.fn();
  // The lock stands before the dialog in the tree, so its place on top can't come from having been
  // opened last. The store sorts by layer name, where "dialog" has index 0 and "appLock" 3.
  const app = (isLocked: boolean) => (
    <LayerHost>
      <Text>screen</Text>
      {isLocked ? (
        <Layer name="appLock">
          <Text>locked</Text>
        </Layer>
      ) : null}
      <Layer name="dialog" onDismiss={closeDialog}>
        <Text>dialog</Text>
      </Layer>
    </LayerHost>
  );
  const { rerender } = render(app(true));
  expect(screen.getByText('locked')).toBeOnTheScreen();
  // Without hidden elements the query passes over what is covered, so null here doesn't mean that
  // the dialog was unmounted.
  expect(screen.queryByText('dialog', { includeHiddenElements: false })).toBeNull();
  // The lock has no `onDismiss`, and still the press must not fall through to the dialog below it.
  pressBack();
  expect(closeDialog).not.toHaveBeenCalled();

  rerender(app(false));
  expect(screen.queryByText('dialog', { includeHiddenElements: false })).toBeOnTheScreen();
  expect(screen.queryByText('screen', { includeHiddenElements: false })).toBeNull();
  // Exactly one call in total: the press made under the lock was swallowed, not kept for later.
  pressBack();
  expect(closeDialog).toHaveBeenCalledTimes(1);
});

test('the back key closes what lies open, the topmost first, before a page that came later hears of it', () => {
  const closed: string[] = [];
  const app = (open: readonly string[]) => (
    <LayerHost>
      {open.map((name) => (
        <Layer key={name} name="dialog" onDismiss={() => closed.push(name)}>
          <Text>{name}</Text>
        </Layer>
      ))}
    </LayerHost>
  );
  // The sheet opens before the page subscribes. If only the order of subscribing counted, the page
  // would get the first press.
  const { rerender } = render(app(['sheet']));
  const leavePage = subscribeBackKey(() => {
    closed.push('page');
    return true;
  });
  // `onDismiss` only notes the name here, so each round closes a layer by rendering without it.
  // The presses land on "question" with two open, on "sheet" with one, and on "page" once the list
  // is empty.
  for (const open of [['sheet', 'question'], ['sheet'], []]) {
    rerender(app(open));
    pressBack();
  }
  leavePage();
  expect(closed).toEqual(['question', 'sheet', 'page']);
});

test('a dialog that fails is replaced where it was opened; the rest of the app stays', () => {
  initI18n();
  // React logs an error even when a boundary catches it; this keeps the expected one out of the
  // test output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const Failing = () => {
    throw new Error('broken');
  };
  // "tabs" lies outside the boundary, "screen" and the layer inside. The error therefore has to
  // surface where `Layer` stands in the tree, not where the host draws its content.
  render(
    <LayerHost>
      <Text>tabs</Text>
      <FeatureErrorBoundary code="APP-PAGE-001">
        <Text>screen</Text>
        <Layer name="dialog">
          <Failing />
        </Layer>
      </FeatureErrorBoundary>
    </LayerHost>,
  );
  expect(screen.getByText('tabs')).toBeOnTheScreen();
  expect(screen.queryByText('screen')).toBeNull();
  expect(screen.getByText(t('appRecovery.retry'))).toBeOnTheScreen();
});

test('a screen reader goes on at the first heading of a dialog, and hears what goes wrong in it', () => {
  jest.useFakeTimers();
  // The mocks are shared by the tests of this file, so calls from earlier ones are dropped first.
  const focus = jest.mocked(AccessibilityInfo.sendAccessibilityEvent).mockClear();
  const announce = jest.mocked(AccessibilityInfo.announceForAccessibility).mockClear();
  // "Assets" lies below the dialog and must not be chosen. The two headings inside it name their
  // role in different ways, and the first has to win. The alert nests a text, so its message must
  // be put together from the parts.
  const app = (tries: number) => (
    <LayerHost>
      <Text role="heading">Assets</Text>
      <Layer name="dialog">
        <Text accessibilityRole="header">Pay</Text>
        <Text role="heading">Details</Text>
        {tries > 0 ? (
          <Text role="alert">
            Wrong passcode, <Text>{tries}</Text> tries left
          </Text>
        ) : null}
      </Layer>
    </LayerHost>
  );
  const { rerender } = render(app(0));
  act(() => jest.runAllTimers());
  expect(focus.mock.calls).toEqual([
    [expect.objectContaining({ props: expect.objectContaining({ children: 'Pay' }) }), 'focus'],
  ]);
  // Three renders but two announcements: the second one with 2 tries left has the same message and
  // stays silent.
  for (const tries of [2, 2, 1]) rerender(app(tries));
  expect(announce.mock.calls.flat()).toEqual([
    'Wrong passcode, 2 tries left',
    'Wrong passcode, 1 tries left',
  ]);
  jest.useRealTimers();
});

test('a screen reader is led to what takes the place of an open sheet, once nothing lies over it', () => {
  jest.useFakeTimers();
  const focus = jest.mocked(AccessibilityInfo.sendAccessibilityEvent).mockClear();
  const told = () => focus.mock.calls.map(([view]) => Object(view).props);
  const app = (isAsking: boolean, isCovered = false) => (
    <LayerHost>
      <Layer name="dialog">
        {isAsking ? <Text role="heading">Delete?</Text> : <HiddenHeading title="Message" />}
        <Text role="heading">Details</Text>
      </Layer>
      {isCovered ? (
        <Layer name="appLock">
          <Text>locked</Text>
        </Layer>
      ) : null}
    </LayerHost>
  );
  const { rerender } = render(app(false));
  // Running the timers after each render lets a pending lead go off, so `told` has settled when it
  // is read.
  const show = (...state: Parameters<typeof app>) => {
    rerender(app(...state));
    act(() => jest.runAllTimers());
  };
  show(false);
  expect(told()).toMatchObject([{ accessibilityLabel: 'Message' }]);
  // The question takes the place of the hidden heading: the old one gives up its place as the
  // first, the new one takes it, and the guide leads again.
  show(true);
  expect(told()).toMatchObject([{}, { children: 'Delete?' }]);
  // The heading changes back while the lock lies on top. Guiding is stopped then, so the count
  // stays at 2.
  show(true, true);
  show(false, true);
  expect(told()).toHaveLength(2);
  // Uncovering starts the guide again, and it goes to the heading that is there now, not to the
  // question that came and went meanwhile.
  show(false);
  expect(told().slice(2)).toMatchObject([{ accessibilityLabel: 'Message' }]);
  jest.useRealTimers();
});

const ChatContext = createContext('no chat');
// Runs before any test body, so the layers in the tests above carry this context too, with its
// default value.
carryIntoLayers(ChatContext);

test('a dialog reads a context of the screen that opened it, and stays as it is when that changes', () => {
  const Sending = () => {
    const chat = use(ChatContext);
    // State takes its initial value only on mounting, so this keeps the first name. A dialog that
    // was rebuilt would show "Tom, now Tom".
    const [opened] = useState(chat);
    return <Text>{`${opened}, now ${chat}`}</Text>;
  };
  const app = (chat: string) => (
    <LayerHost>
      <ChatContext value={chat}>
        <Layer name="dialog">
          <Sending />
        </Layer>
      </ChatContext>
    </LayerHost>
  );
  const { rerender } = render(app('Mei'));
  rerender(app('Tom'));
  expect(screen.getByText('Mei, now Tom')).toBeOnTheScreen();
});
