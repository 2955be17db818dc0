/*
 * Tries the import checks on small invented inputs, so none of the paths has to exist on disk. The
 * rules about folders, packages and layouts get plain path strings and answer with advice or null.
 * The reader of imports gets a source text, and the searches for missing texts and for circles get
 * tiny graphs built by hand. Those graphs have the same shape that the real modules have after
 * reading, so a change to Module must be followed here.
 */
import { findCycles } from './findCycles';
import { findTextFaults } from './findTextFaults';
import { findImportFault, findLayoutFault, findPackageFault } from './importRules';
import { readImports } from './readImports';
import type { Module } from './readModules';

// Several rows rest on places in an ordered list. In im/, model is at 0 and transport at 3, so
// engine.ts may import messageBudget.ts but not the other way round. A feature outside the
// messaging list, such as send, gets -1 and so lies below contacts at 6, which it may not import.
test.each([
  ['config/networkConfigs.ts', 'platform/clock/clock.ts', true],
  ['config/networkConfigs.ts', 'wallet/evm/network.ts', false],
  ['api/wallet-core/session.ts', 'wallet/store/appStore.ts', true],
  ['api/wallet-core/session.ts', 'wallet/vault/vault.ts', false],
  ['wallet/vault/vault.ts', 'ui/Button.tsx', false],
  ['wallet/vault/vault.ts', 'wallet/sheets/PinSheet.tsx', false],
  ['ui/Button.tsx', 'wallet/sheets/PinSheet.tsx', false],
  ['wallet/sheets/PinSheet.tsx', 'ui/Button.tsx', true],
  ['features/send/SendScreen.tsx', 'features/send/steps/review.ts', true],
  ['features/home/HomeScreen.tsx', 'features/send/SendScreen.tsx', true],
  ['features/home/HomeScreen.tsx', 'features/send/steps/review.ts', false],
  ['app/home.tsx', 'features/home/parts/List.tsx', false],
  ['features/home/HomeScreen.tsx', 'frame/tabs/floatingTabBarInset.ts', true],
  ['features/home/HomeScreen.tsx', 'shell/tabs/TabLayout.tsx', false],
  ['frame/winddown/PlatformTransferGate.tsx', 'features/home/HomeScreen.tsx', false],
  ['im/unread.ts', 'features/messages/ChatScreen.tsx', false],
  ['im/unread.ts', 'ui/i18n/t.ts', true],
  ['im/transport/engine.ts', 'im/model/messageBudget.ts', true],
  ['im/model/messageBudget.ts', 'im/transport/engine.ts', false],
  ['features/live/LiveRoomScreen.tsx', 'features/calls/CallScreen.tsx', true],
  ['features/calls/CallScreen.tsx', 'features/live/LiveRoomScreen.tsx', false],
  ['features/send/SendScreen.tsx', 'features/contacts/ContactList.tsx', false],
  ['im/unread.ts', 'ui/Button.tsx', false],
  ['features/send/SendScreen.tsx', 'payments/guard/sendRecovery.ts', true],
  ['payments/guard/sendRecovery.ts', 'features/swap/settleEndedSwap.ts', false],
  ['wallet/balances/evmBalances.ts', 'features/send/SendScreen.tsx', false],
  ['features/send/SendScreen.tsx', 'tools/print.ts', false],
  ['shell/waysToPay.test.ts', 'features/swap/testing/paySwap.ts', true],
  ['shell/waysToPay.test.ts', 'features/swap/state/swapTrade.ts', false],
  ['wallet/tron/quote.test.ts', 'tools/standin/startStandin.ts', true],
])('%s importing %s is allowed: %s', (importer, imported, allowed) => {
  // Only whether there is a fault is compared, not which rule found it.
  expect(findImportFault(importer, imported) === null).toBe(allowed);
});

test('only platform/ touches device packages', () => {
  expect(findPackageFault('platform/sqlite/sqlite.ts', 'expo-sqlite')).toBeNull();
  expect(findPackageFault('wallet/db/database.ts', 'expo-sqlite')).toContain('platform/');
});

test('features stay out of the layouts, which every start loads', () => {
  const layout = 'app/(app)/(tabs)/im/_layout.tsx';
  expect(findLayoutFault(layout, 'features/messages/MessageStackLayout.tsx')).toContain('import()');
  expect(findLayoutFault(layout, 'shell/tabs/TabLayout.tsx')).toBeNull();
});

// './page' is named twice in one line: typeof import() counts as never loaded, require() as loaded
// later, so it stands once under 'later'.
test('types, and what is loaded on first use, are told from what is loaded at once', () => {
  const source = `
    import { one,
      two } from './values';
    import type { Three } from './types';
    import { type Four, type Five } from './more-types';
    export { six } from './passed-on';
    import './effects';
    // import { seven } from './comment';
    const load = () => import('./later');
    const Page = require('./page') as typeof import('./page');
  `;
  const read = readImports(source);
  const named = (loaded: string) =>
    read.filter((item) => item.loaded === loaded).map((item) => item.name);
  expect(named('with')).toEqual(['./values', './passed-on', './effects']);
  expect(named('later')).toEqual(['./later', './page']);
  expect(read.filter((item) => item.isBare).map((item) => item.name)).toEqual(['./effects']);
});

// Sent.tsx has two ways to it. The one through Send.tsx is fine, since that loads the table.
// Later.tsx imports it on first use, which makes Sent.tsx an entry of its own, so the reported way
// starts there and not at app/send.tsx. The table holds only 'send.sent_one'; the plural ending is
// dropped to find 'send.sent'.
test('each way to a text leads through a module that loads its table', () => {
  const table = 'ui/i18n/messages/send.ts';
  // The prefix 'later:' marks an import on first use and is taken off the path; only the table
  // itself is imported bare.
  const module = (source: string, ...paths: string[]): Module => ({
    source,
    packages: [],
    imports: paths.map((path) => ({
      path: path.replace('later:', ''),
      loaded: path.startsWith('later:') ? 'later' : 'with',
      isBare: path === table,
    })),
  });
  const modules = {
    [table]: module("  'send.sent_one': {\n"),
    'app/send.tsx': module('', 'features/Send.tsx', 'features/Later.tsx'),
    'features/Send.tsx': module('', table, 'features/Sent.tsx'),
    'features/Sent.tsx': module("t('send.sent', { count })"),
    'features/Later.tsx': module('', 'later:features/Sent.tsx'),
  };
  const missing = findTextFaults(new Map(Object.entries(modules)));
  expect(missing).toEqual([expect.stringMatching(/^features\/Sent.tsx shows 'send.sent' without/)]);
});

// a leads into the circle without being part of it, so it is left out, and d imports nothing.
test('a circle is told from its first module back to it', () => {
  const imports = { a: ['b', 'd'], b: ['c'], c: ['b'], d: [] };
  expect(findCycles(new Map(Object.entries(imports)))).toEqual([['b', 'c', 'b']]);
});
