/*
 * Runs the stored tab configuration against a test backend and the key-value store, then checks
 * the functions that filter and recognise tabs. The store tests go through refreshAppConfig or
 * load and read the result back as a list of codes, so order and membership are checked together.
 * The later tests hand made-up tabs straight to the functions, with no server involved.
 */
import { refusal, startBackend, success } from '@/api/wallet-core/testing/backend';
import { keyValue } from '@/platform/key-value/keyValue';
import { refreshAppConfig, useAppConfigStore } from './appConfigStore';
import { type BottomTabConfig, parseBottomTabs } from './bottomTabs';
import { buildDockWebviewTabs, findTicketTradingSlot } from './dockTabs';
import { createMarudoTradingTab, isMarudoTradingEntry } from './marudoTrading';

const MINING = 'https://marudo.example';
const ACTIVITY = 'https://activity.zanthorel.example';

/**
 * The defaults pass parsing and every dock filter, so a test states only the fields that decide
 * its outcome.
 */
const tab = (fields: Partial<BottomTabConfig>): BottomTabConfig => ({
  code: 'activity',
  title: 'Title',
  iconName: 'box',
  iconUrl: '',
  activeIconUrl: '',
  pageUrl: 'https://page.example/',
  openType: 'webview',
  sortOrder: 1,
  ...fields,
});
const codes = () => useAppConfigStore.getState().bottomTabs.map(({ code }) => code);

describe('the stored tabs', () => {
  const backend = startBackend();
  const answer = (data: unknown) => backend.on('/app/config', () => success(data));

  test('are replaced by a good answer only, without its bad records', async () => {
    // The good records arrive with orders 1, 3 and 2 and must come back as 3, 2, 1. A missing
    // iconName only becomes an empty text, while a null page costs the record its place.
    answer({
      bottomTabs: [
        tab({ code: 'one', sortOrder: 1 }),
        { ...tab({ code: 'no page' }), pageUrl: null },
        null,
        tab({ code: 'three', sortOrder: 3 }),
        { ...tab({ code: 'two', sortOrder: 2 }), iconName: undefined },
      ],
    });
    await refreshAppConfig();
    expect(codes()).toEqual(['three', 'two', 'one']);

    backend.on('/app/config', () => refusal(500));
    await refreshAppConfig();
    // An object in place of the list, or no record at all, must not touch the store, so the three
    // tabs from the first answer remain.
    for (const unusable of [{ bottomTabs: {} }, null]) {
      answer(unusable);
      await refreshAppConfig();
    }
    expect(codes()).toHaveLength(3);

    // A record without bottomTabs is a good answer that means no tabs, unlike the unusable ones
    // above, and empties the list.
    answer({});
    await refreshAppConfig();
    expect(codes()).toEqual([]);
  });

  test('are checked again when the app starts', () => {
    const bottomTabs = [{ code: 5 }, tab({ code: 'kept' }), 'text'];
    // Written past the store, in its persisted shape, so that load has to put the records through
    // parseBottomTabs.
    keyValue.set('app-config-storage', JSON.stringify({ state: { bottomTabs }, version: 0 }));
    useAppConfigStore.load();
    expect(codes()).toEqual(['kept']);
  });
});

// A text is not converted to a number: sorting subtracts the orders, so they must be finite
// numbers from the start.
test('records without a usable order are no tabs', () => {
  expect(parseBottomTabs([{ ...tab({}), sortOrder: '1' }])).toEqual([]);
});

describe('the tab bar', () => {
  // Codes are compared trimmed and in lower case but returned as they came, hence "Activity" in
  // the results. The chat tab falls out by its icon alone.
  const tabs = [
    tab({ code: ' Discover ' }),
    tab({ code: 'chat', iconName: 'message-circle-more' }),
    tab({ code: 'ticket-trade' }),
    tab({ code: 'MARUDO-SWAP' }),
    tab({ code: 'mining', pageUrl: `${MINING}/trade` }),
    tab({ code: 'Activity' }),
  ];
  const shown = (tradingTab: BottomTabConfig | null) =>
    buildDockWebviewTabs(tabs, tradingTab).map(({ code }) => code);

  test('starts with the built-in trading tab', () => {
    const tradingTab = createMarudoTradingTab('Trade', `${MINING}/marudo`);
    expect(tradingTab.pageUrl).toBe(`${MINING}/marudo?view=trade&embedded=1`);
    // This marudo-swap is the built-in tab; the server's own is dropped by its code. The mining
    // tab stays, because only codes are compared when there is a trading tab.
    expect(shown(tradingTab)).toEqual(['marudo-swap', 'mining', 'Activity']);
  });

  test('has nothing that trades there on the test network', () => {
    expect(shown(null)).toEqual(['Activity']);
  });
});

test.each([
  [' Marudo-Swap ', '', true],
  ['a', `${MINING}/trade/`, true],
  ['a', `${MINING}/?view=trade`, true],
  ['a', `${MINING}/?view=chart`, false],
  ['a', `${MINING.replace('https', 'http')}/trade`, false],
  ['a', `${ACTIVITY}/trade`, false],
  ['a', `${ACTIVITY}/marudo?view=trade`, true],
  ['a', 'https://other.example/marudo/trade', false],
  ['a', 'no address', false],
])('%s at %j trades at the mining service: %s', (code, pageUrl, expected) => {
  expect(isMarudoTradingEntry(code, pageUrl)).toBe(expected);
});

test('a Ticket trading slot is one of the first three and shows a web page', () => {
  const trade = tab({ code: ' TICKET-TRADE ', pageUrl: 'http://trade.example' });
  expect(findTicketTradingSlot([tab({}), trade])).toBe(1);
  expect(findTicketTradingSlot([tab({}), tab({}), tab({}), trade])).toBeNull();
  expect(findTicketTradingSlot([{ ...trade, pageUrl: 'nowhere' }])).toBeNull();
});
