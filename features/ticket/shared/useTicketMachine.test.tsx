/*
 * Runs useTicketMachine on a real route and checks from a log when its machine is made, restored,
 * paused and disposed. createMachine writes each call into the shared log, and takeLog empties it
 * as it reads, so an expectation sees only what happened since the last one. Focus is moved with
 * the router and the app status with turnTo.
 */
import { act, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { createStore } from 'zustand/vanilla';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { Text } from '@/ui/text/Text';
import { type TicketMachineContext, useTicketMachine } from './useTicketMachine';

const funds: TicketFunds = {
  session: { accessToken: 'a', userId: 7, address: '0xA', expiresAt: '2999-01-01T00:00:00Z' },
  userId: 7,
  baseUrl: 'https://api.example',
  scopeKey: 'scope',
  refresh: async () => {},
  scopeForCurrent: () => ({ baseUrl: '', address: '', requireCurrent: () => {} }),
};

const log: string[] = [];

/**
 * The owner goes into the log, so a machine made for someone else would show up as a different
 * entry.
 */
function createMachine({ owner }: TicketMachineContext) {
  const store = createStore(() => 'working');
  log.push(`made for ${owner}`);
  return {
    store,
    restore: async () => void log.push('restored'),
    pause: () => void log.push('paused'),
    dispose: () => void log.push('disposed'),
  };
}

function openWith(inBackground: 'dispose' | 'pause' | 'keep') {
  function Machine() {
    const { state, machine } = useTicketMachine({
      funds,
      action: 'test',
      initial: 'idle',
      create: createMachine,
      inBackground,
    });
    return <Text>{`${state} ${machine ? 'machine' : 'nothing'}`}</Text>;
  }
  renderRoutes({ index: Machine, other: () => null }, '/');
}

/**
 * The address is 0xA in the funds and 0xa here: the owner has to come out the same however the
 * address is written.
 */
const MADE = 'made for ["https://api.example",7,"0xa"]';
const takeLog = () => log.splice(0);
const turnTo = (status: 'active' | 'background') => act(async () => setAppStatus(status));

beforeEach(() => {
  takeLog();
  setAppStatus('active');
});

// Nothing is logged for the app's changes under the other screen, because losing focus also ends
// the subscription to the app status. Coming back makes a new machine.
test('a machine lives as long as its screen is in front', async () => {
  openWith('keep');
  screen.getByText('working machine');
  expect(takeLog()).toEqual([MADE, 'restored']);
  act(() => router.push('/other'));
  expect(takeLog()).toEqual(['disposed']);
  await turnTo('background');
  await turnTo('active');
  expect(takeLog()).toEqual([]);
  act(() => router.back());
  expect(takeLog()).toEqual([MADE, 'restored']);
});

// Columns: the mode, what is logged on leaving, what is logged on return. Only a disposed machine
// has to be made again.
test.each<['dispose' | 'pause' | 'keep', string[], string[]]>([
  ['dispose', ['disposed'], [MADE, 'restored']],
  ['pause', ['paused'], ['restored']],
  ['keep', [], ['restored']],
])('in the background: %s', async (inBackground, onLeave, onReturn) => {
  openWith(inBackground);
  takeLog();
  await turnTo('background');
  expect(takeLog()).toEqual(onLeave);
  await turnTo('active');
  expect(takeLog()).toEqual(onReturn);
});
