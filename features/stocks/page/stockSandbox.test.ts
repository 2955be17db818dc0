/*
 * Checks which sandbox is chosen for a given mix of module abilities. Each case installs a fake
 * module, asks for the sandbox and boils the result down to its mode, the mode with its fallback,
 * or the reason there is none. The cases share the view that the sandbox code remembers, so their
 * order matters.
 */
import { setStockWebViewModule } from '@/platform/stock-web-view/stockWebViewModule.node';
import type { StockWebViewModule } from '@/platform/stock-web-view/types';
import { getAndroidPelvastraSandbox } from './stockSandbox';

/**
 * Jest lifts the mock above the imports and lets its factory use outer names only if they start
 * with 'mock'. The finder is looked up at each call, so a test can swap it.
 */
const mockView = { find: (): (() => null) => () => null };
jest.mock('@/platform/stock-web-view/findStockWebView', () => ({
  findStockWebView: () => mockView.find(),
}));

const yes = () => true;
const fail = () => {
  throw new Error('Not on this phone');
};
const screens = { openIsolated: async () => 'closed', closeIsolated: () => {} };
const profile = { getSupportMode: () => 'profile' };
const process = { getSupportMode: () => 'process' };

const describeSandbox = (module: StockWebViewModule | null) => {
  setStockWebViewModule(module);
  const sandbox = getAndroidPelvastraSandbox(34);
  if (sandbox.mode === 'unavailable') return sandbox.reason;
  const fallback = sandbox.mode === 'profile' && sandbox.processFallback?.mode;
  return fallback ? `${sandbox.mode}, else ${fallback}` : sandbox.mode;
};

// The first to run: a view that was found once stays known.
test('a module without its view', () => {
  const { find } = mockView;
  mockView.find = fail;
  expect(describeSandbox({ ...profile, supportsIsolatedProcess: yes })).toBe('missing-view');
  // The cases below need a view that can be found.
  mockView.find = find;
});

test.each<[string, StockWebViewModule | null]>([
  ['missing-module', null],
  ['no-isolation', { getSupportMode: fail }],
  ['missing-process', process],
  ['process', { ...process, ...screens }],
  ['process', { ...screens, supportsIsolatedProcess: yes }],
  ['no-isolation', screens],
  ['embedded', { ...process, supportsEmbeddedProcess: yes }],
  ['profile', profile],
  ['profile', { supportsRetainedTab: true, isSupported: yes }],
  ['profile, else embedded', { ...profile, ...screens, supportsEmbeddedProcess: yes }],
  ['profile, else process', { ...profile, ...screens, supportsIsolatedProcess: yes }],
])('%s', (expected, module) => {
  expect(describeSandbox(module)).toBe(expected);
});
