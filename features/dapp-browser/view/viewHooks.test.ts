/*
 * Tests the small hooks behind the browser view by rendering each one without the view. Promises
 * are started inside act and awaited outside it, and fake timers stand in for the delays of
 * alerts, addresses and page loads. The cases are mostly about order: what happens when a request
 * is replaced, closed or answered twice, or when a page leaves before its answer.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Network } from '@/config/network';
import { trackClientEvent } from '@/features/client-platform/trackClientEvent';
import { initI18n } from '@/ui/i18n/i18n';
import { useDappStore } from '../stores/dappStore';
import { useBrowserAlert } from './useBrowserAlert';
import { useDappSiteConnection } from './useDappSiteConnection';
import { useDocumentLoad } from './useDocumentLoad';
import { useNetworkSwitch } from './useNetworkSwitch';
import { usePageAddress } from './usePageAddress';
import { useWalletSessionRequest } from './useWalletSessionRequest';

// The mock keeps events from being sent and records them, so the page load tests can read the
// reported results.
jest.mock('@/features/client-platform/trackClientEvent', () => ({ trackClientEvent: jest.fn() }));

describe('a network switch', () => {
  const bsc = { address: '0xa', network: Network.BSC };
  const start = () =>
    renderHook(
      (active: { activeAddress: string; activeNetwork: Network }) => useNetworkSwitch(active),
      {
        initialProps: { activeAddress: '0xa', activeNetwork: Network.ETHEREUM },
      },
    );
  /** The picker reports that it closes after every choice. */
  const choose = (
    { result, rerender }: ReturnType<typeof start>,
    active: { activeAddress: string; activeNetwork: Network },
  ) =>
    act(() => {
      // The order matters: the picker closes before the active account has changed, so closing
      // after a choice must not count as a refusal. The request is settled by the rerender, which
      // brings the account that is active now.
      result.current.chooseAccount(bsc);
      result.current.closePicker();
      rerender(active);
    });

  test('ends with the chosen account, for all who wait for that network', async () => {
    const hook = start();
    let switches: Promise<unknown>[] = [];
    act(() => {
      const { requestNetworkSwitch } = hook.result.current;
      // Two requests for the same network are held open together, and one choice must resolve
      // both.
      switches = [requestNetworkSwitch(Network.BSC), requestNetworkSwitch(Network.BSC)];
    });
    // Another network can't join while BSC is being asked for. It is turned down at once with
    // -32002, the code wallets use for a request that is already pending, and the two waiting ones
    // stay untouched.
    await expect(hook.result.current.requestNetworkSwitch(Network.BASE)).rejects.toMatchObject({
      code: -32002,
    });
    choose(hook, { activeAddress: '0xa', activeNetwork: Network.BSC });
    await expect(Promise.all(switches)).resolves.toEqual([bsc, bsc]);
  });

  test('fails when it is closed or overtaken, and leaves room for the next', async () => {
    const hook = start();
    // The promise is carried out through a variable because act must not wait for it: it settles
    // only after a later step.
    const ask = () => {
      let pending: Promise<unknown> = Promise.resolve();
      act(() => {
        pending = hook.result.current.requestNetworkSwitch(Network.BSC);
      });
      return pending;
    };
    const closed = ask();
    // Closing without a choice counts as a refusal by the user, code 4001 in EIP-1193.
    act(() => hook.result.current.closePicker());
    await expect(closed).rejects.toMatchObject({ code: 4001 });

    const overtaken = ask();
    // The choice was 0xa on BSC, but 0xb becomes active. The network fits and the address doesn't,
    // so the request fails instead of resolving with an account nobody chose.
    choose(hook, { activeAddress: '0xb', activeNetwork: Network.BSC });
    await expect(overtaken).rejects.toMatchObject({ code: 4001 });

    // Shows that neither failure left a pending request behind, which would have blocked or
    // settled this one.
    const third = ask();
    choose(hook, { activeAddress: '0xa', activeNetwork: Network.BSC });
    await expect(third).resolves.toEqual(bsc);
  });
});

test.each([
  [true, 'manage'],
  [false, 'connect'],
])('a page that asks for a wallet, signed in: %s, gets the sheet to %s it', (isSignedIn, mode) => {
  const walletSwitch = { start: jest.fn(), finish: jest.fn(), cancel: jest.fn() };
  const { result } = renderHook(() => useWalletSessionRequest(walletSwitch, isSignedIn, jest.fn()));
  // The void makes the callback return undefined; if act got the promise it would wait for an
  // answer that only the sheet can give.
  act(() => void result.current.openWalletSession());
  expect(result.current.sheet).toMatchObject({ isOpen: true, mode, initialStep: 'detail' });
  // Replaces the request that is still open. The mode is manage in both rows, even when signed
  // out, because switching an account never asks to connect.
  act(() => result.current.switchAccount());
  expect(result.current.sheet).toMatchObject({ mode: 'manage', initialStep: 'account' });
});

describe('the alerts of a page', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  const start = () => {
    const { result } = renderHook(useBrowserAlert);
    // Collects the answers in the order they are given, so a test sees a double or late answer as
    // well as a wrong one.
    const answers: string[] = [];
    const ask = (title: string) =>
      act(() =>
        result.current.setAlertState({
          title,
          message: '',
          onConfirm: () => answers.push(`${title} yes`),
          onCancel: () => answers.push(`${title} no`),
        }),
      );
    return { result, answers, ask };
  };

  test('are answered once, also by the one that takes their place', () => {
    const { result, answers, ask } = start();
    ask('first');
    // The alert object is kept because it has to be confirmed after another one has taken its
    // place.
    const first = result.current.alert;
    ask('second');
    // A late yes to the first alert must be ignored: it was already answered with no when the
    // second was asked.
    act(() => {
      if (first) result.current.confirm(first);
    });
    // The second alert isn't shown at once; the timers have to run before it can be read.
    act(() => jest.runAllTimers());
    const second = result.current.alert;
    // Confirm and cancel arrive for the same alert within one act, as with two quick taps. Only
    // the first counts, so the list ends with "second yes" and has no "second no".
    act(() => {
      if (second) result.current.confirm(second);
      if (second) result.current.cancel(second);
    });
    expect(answers).toEqual(['first no', 'second yes']);
    expect(result.current.alert).toBeNull();
  });

  test('leave time to get away, however fast it asks', () => {
    const { result, ask } = start();
    ask('first');
    act(() => {
      if (result.current.alert) result.current.cancel(result.current.alert);
    });
    // Asked right after the first was dismissed, the second has to wait. It is still absent at 900
    // ms and present at 1100 ms, so the pause may be changed only within those bounds, or these
    // numbers must change with it.
    ask('second');
    act(() => jest.advanceTimersByTime(900));
    expect(result.current.alert).toBeNull();
    act(() => jest.advanceTimersByTime(200));
    expect(result.current.alert?.title).toBe('second');
  });
});

test('a page that leaves takes its question for a connection along', async () => {
  initI18n();
  const { result, rerender } = renderHook(
    ({ origin }: { origin: string }) => {
      // Both hooks run in one render so that the connection asks through the very alert state the
      // test reads.
      const alert = useBrowserAlert();
      const network = Network.BSC;
      const site = { origin, network, currentAddress: '0xa', trusted: false, autoConnect: false };
      return { alert, connection: useDappSiteConnection({ ...site, alert }) };
    },
    { initialProps: { origin: 'https://a.example' } },
  );
  let answer: Promise<boolean> | undefined;
  act(() => {
    answer = result.current.connection.requestOriginConnection('https://a.example');
  });
  expect(result.current.alert.alert).not.toBeNull();
  // The new origin must remove the alert and settle the promise. It resolves to false and doesn't
  // reject, so the asking code sees an ordinary refusal.
  rerender({ origin: 'https://b.example' });
  expect(result.current.alert.alert).toBeNull();
  await expect(answer).resolves.toBe(false);
});

test('a page that was asked for and never comes leaves the one before it in its rights', () => {
  jest.useFakeTimers();
  const { result } = renderHook(() => usePageAddress('https://a.example/', false));
  // The requested address shows at once, before any page has loaded. As no commit follows, running
  // the timers brings back the address of the page that is still there.
  act(() => result.current.setVisibleUrl('https://files.example/paper.pdf'));
  expect(result.current.visibleUrl).toBe('https://files.example/paper.pdf');
  act(() => jest.runAllTimers());
  expect(result.current.visibleUrl).toBe('https://a.example/');
  jest.useRealTimers();
});

test('no site passes for another by the user name in its address', () => {
  // In a URL, what stands before the @ is a user name, so the host here is stranger.example and
  // not bank.example.
  const address = 'https://bank.example@stranger.example/';
  const { result } = renderHook(() => usePageAddress(address, true));
  expect(result.current.inputUrl).toBe('https://stranger.example/');
  // A committed address is cleaned like the initial one, and the list of recent dapps must hold
  // the cleaned form too, as it would otherwise show the misleading name later.
  act(() => result.current.commit(`${address}next`));
  expect(result.current.inputUrl).toBe('https://stranger.example/next');
  expect(useDappStore.getState().recentDapps).toMatchObject([
    { url: 'https://stranger.example/next' },
  ]);
});

describe('a page load', () => {
  beforeEach(() => {
    jest.useFakeTimers();
    // Calls pile up in the shared mock, so they are cleared before each test for results to hold
    // only its own.
    jest.mocked(trackClientEvent).mockClear();
  });
  const results = () =>
    jest.mocked(trackClientEvent).mock.calls.map(([, properties]) => properties?.result);

  test('that fails has not ended well, though its end is told first', () => {
    const onDocumentLoad = jest.fn();
    const { result } = renderHook(() => useDocumentLoad(onDocumentLoad));
    result.current.start();
    // The end is reported before the failure of the same load. It must be held back until the
    // timers run, or the load would already count as a success when fail arrives.
    result.current.end('https://a.example/');
    result.current.fail('https://a.example/', 'load_failed');
    jest.runAllTimers();
    expect([results(), onDocumentLoad.mock.calls]).toEqual([['failed'], []]);
  });

  test('is reported once, even if the next begins at once', () => {
    const onDocumentLoad = jest.fn();
    const { result } = renderHook(() => useDocumentLoad(onDocumentLoad));
    // The second load starts before the timers have run, so the end of the first is still waiting.
    // It must be reported, not dropped, when the next one starts.
    for (const url of ['https://a.example/', 'https://b.example/']) {
      result.current.start();
      result.current.end(url);
    }
    // A repeated end for the same page adds nothing: the expected calls hold b.example once.
    result.current.end('https://b.example/');
    jest.runAllTimers();
    expect(onDocumentLoad.mock.calls).toEqual([['https://a.example/'], ['https://b.example/']]);
  });
});
