/*
 * Pins down three rules of the browser view with fixed cases: where the back key goes, which
 * addresses count as messaging pages, and who leaves room at the bottom for the tab bar.
 */
import { buildBottomTabInsetScript, resolveDappBrowserBottomLayout } from './bottomLayout';
import { isImActivityUrl, resolveDappHardwareBackMode } from './imPages';

test.each([
  ['/im/groups/42?tab=1', true, true, 'im'],
  ['/rongcloud-im/groups/42', false, true, 'im'],
  ['/im/groups', true, true, 'history'],
  ['/im/groups/42/members', false, true, 'native'],
  ['/im/groups/42', true, false, 'history'],
])('on %s, with history: %s, on a messaging page: %s, the back key goes to %s', (...row) => {
  const [pathname, canGoBack, isImWebview, mode] = row;
  expect(resolveDappHardwareBackMode({ pathname, canGoBack, isImWebview })).toBe(mode);
});

test.each([
  ['https://a.example/im', true],
  ['https://a.example/rongcloud-im/x', true],
  ['https://a.example/image', false],
  ['im/groups', false],
])('%s is a messaging page: %s', (url, expected) => {
  expect(isImActivityUrl(url)).toBe(expected);
});

test('the page or the view keeps clear of the tab bar, never both', () => {
  // The pairs list the result's values in the order of its properties, so reordering those
  // properties in resolveDappBrowserBottomLayout would fail these cases.
  const layout = (changes: object) =>
    Object.values(
      resolveDappBrowserBottomLayout({
        floatingDockInset: 80,
        systemBottomInset: 24,
        hasScene: false,
        isTabEmbeddedWebview: false,
        keyboardVisible: false,
        ...changes,
      }),
    );
  expect(layout({})).toEqual([0, 24]);
  expect(layout({ hasScene: true })).toEqual([0, 80]);
  expect(layout({ isTabEmbeddedWebview: true, hasScene: true })).toEqual([80, 0]);
  expect(layout({ isTabEmbeddedWebview: true, keyboardVisible: true })).toEqual([0, 0]);
  // The inset is rounded to whole pixels: 55.6 becomes 56px, while 0.4 comes to nothing and
  // removes the property instead of setting it.
  expect(buildBottomTabInsetScript(55.6)).toContain("'56px'");
  expect(buildBottomTabInsetScript(0.4)).toContain('removeProperty');
});
