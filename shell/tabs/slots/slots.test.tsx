/*
 * Tests the address rules as plain tables, and the web view slot by rendering it with a mocked
 * browser view. The slot test loads no page: it writes to the config and app stores, then reads
 * the props that the mock was last given.
 */
import { act } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { DappBrowserView } from '@/features/dapp-browser/DappBrowserView';
import { useAppConfigStore } from '@/frame/app-config/appConfigStore';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { useAppStore } from '@/wallet/store/appStore';
import { BottomTabWebview } from './BottomTabWebview';
import { resolveBridgeOrigin } from './bridgeOrigin';
import { resolveMarudoPreviewUrl } from './marudoPreviewUrl';

// Jest lifts this call above the imports, so BottomTabWebview gets the mock as well.
jest.mock('@/features/dapp-browser/DappBrowserView', () => ({
  DappBrowserView: jest.fn(() => null),
}));

test.each([
  ['https://page.example/a?b', false, 'https://page.example'],
  ['http://page.example/a', false, undefined],
  ['http://10.0.2.2:5186/a', true, 'http://10.0.2.2:5186'],
  ['data:text/html,page', true, undefined],
  ['no address', true, undefined],
])('of %s, chosen by a developer: %s, the bridge trusts %s', (address, isDeveloperPage, origin) => {
  expect(resolveBridgeOrigin(address, isDeveloperPage)).toBe(origin);
});

test('a slot shows the page of its tab, or the one that a developer put in its place', () => {
  // A function, not a value: a store change renders again, and only the last call holds the
  // present props.
  const shown = () =>
    jest.mocked(DappBrowserView).mock.lastCall?.[0] as ComponentProps<typeof DappBrowserView>;
  const tab = {
    title: '',
    iconName: '',
    iconUrl: '',
    activeIconUrl: '',
    openType: '',
    sortOrder: 1,
  };
  useAppConfigStore.setState({
    bottomTabs: [{ ...tab, code: 'events', pageUrl: 'http://events.example/' }],
  });
  renderWithUi(<BottomTabWebview slot={1} />);
  expect(shown()).toMatchObject({ uri: 'http://events.example/', tabEmbedded: true });
  // The page is shown but gets no bridge, as it is plain http and no developer chose it.
  expect(shown().zantAppBridgeOrigin).toBeUndefined();

  const override = 'http://10.0.2.2:3000/events';
  // Overrides are keyed by the code of the tab, here "events".
  act(() => useAppStore.setState({ bottomTabUrlOverrides: { events: override } }));
  // Whoever holds the phone can open the developer page.
  expect(shown()).toMatchObject({ uri: 'http://events.example/' });
  act(() => useAppStore.setState({ developerMode: true }));
  // The bridge gets the bare origin: the path /events is dropped.
  expect(shown()).toMatchObject({ uri: override, zantAppBridgeOrigin: 'http://10.0.2.2:3000' });
});

test.each([
  ['http://127.0.0.1:5186/marudo?a=1#b', true],
  ['http://10.0.2.2:5186/marudo', true],
  ['https://127.0.0.1:5186/marudo', false],
  ['http://127.0.0.1:5187/marudo', false],
  ['http://127.0.0.1:5186/marudo/', false],
  ['http://user@127.0.0.1:5186/marudo', false],
  ['http://marudo.example:5186/marudo', false],
  ['', false],
])('%j is a preview page: %s', (address, isPreview) => {
  const page = resolveMarudoPreviewUrl(address);
  // The first address loses its own query and hash, so it still ends in the fixed query. A null
  // result counts as false.
  expect(page?.endsWith('/marudo?view=trade&lang=zh&embedded=1') ?? false).toBe(isPreview);
});
