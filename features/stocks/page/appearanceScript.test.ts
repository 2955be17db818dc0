/** @jest-environment node */
import { JSDOM } from 'jsdom';
import { buildPelvastraAppearanceScript } from './pageScripts';

const ORIGIN = 'https://stocks.example';

test('a page that applies its theme a moment later is left the time for it', async () => {
  // 'outside-only' permits window.eval but leaves the page's own script tag unrun. The tag's
  // address only has to match the pattern for entry modules.
  const { window } = new JSDOM('<script type="module" src="/assets/index-a1.js"></script>', {
    url: ORIGIN,
    runScripts: 'outside-only',
  });
  const listeners: (() => void)[] = [];
  const state = {
    themeMode: 'light',
    language: 'en',
    // Never called, as the languages agree, but the script takes no object for the settings store
    // without it.
    setLanguage: () => {},
    setThemeMode: jest.fn((theme: string) => {
      // Without this limit a script that never lets go would hang the test.
      if (state.setThemeMode.mock.calls.length > 50) return;
      state.themeMode = theme;
      // This timer is set before the listeners queue their sync, so the attribute is there when
      // the sync compares it. A sync in a microtask would still see the old one and set the theme
      // again and again.
      window.setTimeout(() => window.document.documentElement.setAttribute('data-theme', theme), 0);
      for (const listener of listeners) listener();
    }),
  };
  const store = {
    getState: () => state,
    getInitialState: () => state,
    subscribe: (listener: () => void) => listeners.push(listener),
  };
  window.loadModule = async () => ({ store });
  // The script builds an observer before it looks at the script tags. This one reports nothing, so
  // the store can only be found through the tag.
  window.PerformanceObserver = class {
    observe() {}
    disconnect() {}
  };
  const dockLabel = { fontSize: 11, lineHeight: 14, fontWeight: '500' } as const;
  const look = { origin: ORIGIN, theme: 'dark', language: 'en', dockLabel } as const;
  // This page's scripts can't import modules.
  window.eval(buildPelvastraAppearanceScript(look).replace('import(', 'loadModule('));
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(window.document.documentElement.getAttribute('data-theme')).toBe('dark');
  expect(state.setThemeMode.mock.calls.length).toBeLessThan(5);
  window.close();
});
