import { findCycles } from './findCycles';
import { findImportFault, findPackageFault } from './importRules';
import { readImports } from './readImports';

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
  ['im/unread.ts', 'ui/Button.tsx', false],
  ['wallet/balances/evmBalances.ts', 'features/send/SendScreen.tsx', false],
  ['features/send/SendScreen.tsx', 'tools/print.ts', false],
  ['wallet/tron/quote.test.ts', 'tools/standin/startStandin.ts', true],
])('%s importing %s is allowed: %s', (importer, imported, allowed) => {
  expect(findImportFault(importer, imported) === null).toBe(allowed);
});

test('only platform/ touches device packages', () => {
  expect(findPackageFault('platform/sqlite/sqlite.ts', 'expo-sqlite')).toBeNull();
  expect(findPackageFault('wallet/db/database.ts', 'expo-sqlite')).toContain('platform/');
});

test('types and what is loaded on first use make no circle', () => {
  const source = `
    import { one,
      two } from './values';
    import type { Three } from './types';
    import { type Four, type Five } from './more-types';
    export { six } from './passed-on';
    import './effects';
    // import { seven } from './comment';
    const load = () => import('./later');
  `;
  const atStart = readImports(source).filter((item) => item.atStart);
  expect(atStart.map((item) => item.name)).toEqual(['./values', './passed-on', './effects']);
  expect(readImports(source)).toHaveLength(6);
});

test('a circle is told from its first module back to it', () => {
  const imports = { a: ['b', 'd'], b: ['c'], c: ['b'], d: [] };
  expect(findCycles(new Map(Object.entries(imports)))).toEqual([['b', 'c', 'b']]);
});
