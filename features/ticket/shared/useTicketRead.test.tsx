/*
 * Mounts useTicketRead in a real route with a query client of its own and steers it from outside.
 * The queue in reads decides how the next reads end; once it is empty, a read answers with its
 * name and the current access token. createFunds stands for the account, whose scopes and session
 * the tests can end, and seen keeps every text drawn, so that a failure shown only for a moment is
 * noticed as well.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, screen } from '@testing-library/react-native';
import { useSyncExternalStore } from 'react';
import { captureError } from '@/api/log/captureError';
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { Text } from '@/ui/text/Text';
import { useTicketRead } from './useTicketRead';

jest.mock('@/api/log/captureError', () => ({ captureError: jest.fn() }));

type Read = () => Promise<string>;

/** Of the value that was drawn last. */
let readAgain: () => Promise<void>;

let client: QueryClient;
let reads: Read[];
let renew: jest.Mock;

/** A funds account whose scopes end when the test says so. */
function createFunds(accessToken: string) {
  const listeners = new Set<() => void>();
  // A scope remembers the number it was made under and holds only while that is still the current
  // one.
  let generation = 0;
  let funds: TicketFunds;
  const set = (session: TicketFunds['session']) => {
    generation += 1;
    // It has to be a new object: useSyncExternalStore compares snapshots by identity and wouldn't
    // draw again for a changed field.
    funds = { ...funds, session };
    for (const listener of listeners) listener();
  };
  const session = { accessToken, userId: 7, address: '0x1', expiresAt: '2999-01-01T00:00:00Z' };
  // The session is gone for 5 ms and then returns with the same token. In between the reads are
  // disabled, and the return enables them again.
  renew = jest.fn(async () => {
    set(null);
    await new Promise((resolve) => setTimeout(resolve, 5));
    set(session);
  });
  funds = {
    session,
    userId: 7,
    baseUrl: '',
    scopeKey: accessToken,
    refresh: renew,
    scopeForCurrent: () => {
      const made = generation;
      const requireCurrent = () => {
        if (made !== generation) throw new Error('TICKET_FUNDS_SCOPE_CHANGED');
      };
      return { baseUrl: '', address: '', requireCurrent };
    },
  };
  return {
    // Ends the scopes without telling the listeners, so the screen stays enabled and goes on
    // waiting for its read.
    endScopes: () => {
      generation += 1;
    },
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    current: () => funds,
  };
}

const seen: string[] = [];

const refused: Read = async () => {
  throw new WalletCoreApiError(401, 'HTTP 401');
};

function open(names: string[], account: ReturnType<typeof createFunds>) {
  function Value({ name }: { name: string }) {
    const funds = useSyncExternalStore(account.subscribe, account.current);
    const { query, refresh } = useTicketRead({
      funds,
      staleTime: 60_000,
      key: ['ticket', name],
      action: name,
      // Reads share one queue and take from it in the order they start.
      read: () => (reads.shift() ?? (async () => `${name} ${funds.session?.accessToken}`))(),
    });
    const text = query.isError ? 'failed' : (query.data ?? 'waiting');
    seen.push(text);
    readAgain = refresh;
    return <Text>{text}</Text>;
  }
  client = new QueryClient();
  renderRoutes(
    {
      index: () => (
        <QueryClientProvider client={client}>
          {names.map((name) => (
            <Value key={name} name={name} />
          ))}
        </QueryClientProvider>
      ),
    },
    '/',
  );
  // The pause in renew and the restart of an abandoned read both hang on setTimeout, which has to
  // run by itself here.
  jest.useRealTimers();
}

beforeEach(() => {
  reads = [];
  seen.length = 0;
  jest.mocked(captureError).mockClear();
  setAppStatus('active');
});
afterEach(() => client.clear());

// The scope has ended by the time the error arrives, so the error counts for nothing: the read is
// reverted and the waiting observer fetches again. The queue is empty then, which gives "balance
// first".
test('a read whose scope ended on the way starts anew for whoever still waits, without a failure', async () => {
  const account = createFunds('first');
  reads = [
    async () => {
      account.endScopes();
      throw new Error('Network request failed');
    },
  ];
  open(['balance'], account);
  await screen.findByText('balance first');
  expect(seen).not.toContain('failed');
  expect(captureError).not.toHaveBeenCalled();
});

// All three reads are refused before the session is back, and they have to share a single call of
// renew.
test('a refused token is renewed once, however many reads it broke', async () => {
  reads = [refused, refused, refused];
  open(['a', 'b', 'c'], createFunds('second'));
  await screen.findByText('a second');
  screen.getByText('c second');
  expect(renew).toHaveBeenCalledTimes(1);
  expect(seen).not.toContain('failed');
});

// The first refusal renews the session, and the same token comes back. When it is refused again,
// no second renewal follows and the error stands.
test('a token that is confirmed and refused in turns ends in a failure, not in a circle', async () => {
  reads = [refused, refused, refused];
  open(['balance'], createFunds('third'));
  await screen.findByText('failed');
  expect(renew).toHaveBeenCalledTimes(1);
});

// On the return the query is enabled again. It holds no data after its failure, so it counts as
// stale in spite of the 60 seconds of staleTime.
test('a failure is shown and reported once; out of sight nothing is read', async () => {
  reads = [
    async () => {
      throw new Error('Invalid Ticket data');
    },
  ];
  open(['balance'], createFunds('fourth'));
  await screen.findByText('failed');
  expect(captureError).toHaveBeenCalledTimes(1);
  act(() => setAppStatus('background'));
  await screen.findByText('failed');
  act(() => setAppStatus('active'));
  await screen.findByText('balance fourth');
});

// Out of sight refresh only invalidates, so the old value stays on screen and the queued answer
// waits. The return finds the query invalidated and reads, although the 60 seconds haven't passed.
test('what changes out of sight is read on the return', async () => {
  open(['balance'], createFunds('fifth'));
  await screen.findByText('balance fifth');
  act(() => setAppStatus('background'));
  reads = [async () => 'changed'];
  await act(() => readAgain());
  screen.getByText('balance fifth');
  act(() => setAppStatus('active'));
  await screen.findByText('changed');
});
