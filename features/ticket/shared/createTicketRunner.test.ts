/*
 * Drives ticket runners through overlapping, failing and stale operations, and an intent store
 * through saving and clearing. The runners take their turns from one keyed queue and share
 * `errors` and `isStale`. Only these last two are reset before each test, so a test has to let its
 * operations finish, or the next one with the same owner would wait behind them.
 */
import { keyValue } from '@/platform/key-value/keyValue';
import { createKeyedQueue } from '@/platform/queue/createKeyedQueue';
import { createIntentStore } from './createIntentStore';
import { createTicketRunner } from './createTicketRunner';

const inTurn = createKeyedQueue();
const errors: unknown[] = [];
let isStale: boolean;

const createRunner = (owner = 'owner') =>
  createTicketRunner<string>({
    initial: 'idle',
    inTurn: inTurn(owner),
    // `isStale` is read at each check, not when the scope opens, so a test can make a running
    // operation stale.
    scopeForCurrent: () => ({
      requireCurrent: () => {
        if (isStale) throw new Error('TICKET_FUNDS_SCOPE_CHANGED');
      },
    }),
    onError: (error) => errors.push(error),
    toFailed: (state, stage) => `${state}, ${stage} failed`,
  });

/** An answer that comes when the test says so. */
function holdAnswer() {
  // A promise runs its executor at once, so `give` is already the resolver when it is returned.
  let give = () => {};
  const answer = new Promise<void>((resolve) => (give = resolve));
  return { answer, give };
}

beforeEach(() => {
  errors.length = 0;
  isStale = false;
});

test('machines of one owner work in turn; a second call to a busy one is dropped', async () => {
  const [first, second, other] = [createRunner(), createRunner(), createRunner('other')];
  const { answer, give } = holdAnswer();
  const order: string[] = [];
  const work = (name: string, wait?: Promise<void>) => async () => {
    order.push(`${name} begins`);
    await wait;
    order.push(`${name} ends`);
  };
  // `run` marks `first` as busy before it waits for anything, so "again" returns without entering
  // the queue. `second` has a busy flag of its own and therefore queues behind `first`.
  const running = first.run(work('first', answer));
  const dropped = first.run(work('again'));
  const waiting = second.run(work('second'));
  // Finishes while `first` is still held, since another owner means another queue; in a common one
  // this line would wait forever.
  await other.run(work('other'));
  give();
  await Promise.all([running, dropped, waiting]);
  expect(order).toEqual([
    'first begins',
    'other begins',
    'other ends',
    'first ends',
    'second begins',
    'second ends',
  ]);
});

test('a failure is told by its stage, and the next operation can run', async () => {
  const runner = createRunner();
  const fail = () => {
    throw new Error('Down');
  };
  // The failure arrives in the stage set last, "request", and `toFailed` builds on the published
  // "sent", not on "idle".
  await runner.run(async ({ publish, request }) => {
    publish('sent');
    await request(fail);
  });
  expect(runner.store.getState()).toBe('sent, request failed');
  // Runs only if the failure before it has freed the runner; the state is carried over, so the
  // second failure is appended to the first.
  await runner.run(({ storage }) => storage(fail));
  expect(runner.store.getState()).toBe('sent, request failed, storage failed');
  expect(errors).toHaveLength(2);
});

test.each([
  ['disposed', (runner: ReturnType<typeof createRunner>) => runner.dispose()],
  ['of another account', () => (isStale = true)],
])('a machine that is %s by the time of the answer says nothing more', async (_name, leave) => {
  const runner = createRunner();
  const { answer, give } = holdAnswer();
  const running = runner.run(async ({ publish, request }) => {
    publish('sent');
    await request(() => answer);
    publish('confirmed');
  });
  // The operation has to publish "sent" before `leave` makes it stale; otherwise the state would
  // still be "idle" at the end.
  await Promise.resolve();
  leave(runner);
  give();
  await running;
  // The check after the answer throws, and so does the one before reporting, so neither
  // "confirmed" nor an error gets out.
  expect([runner.store.getState(), errors]).toEqual(['sent', []]);
});

test('an intent stays with its owner and is cleared by whoever knows it', () => {
  const store = createIntentStore<{ id: number }>({
    name: 'test',
    prefix: 'zant.ticket.test:',
    parse: JSON.parse,
    toText: JSON.stringify,
  });
  store('["a"]').save({ id: 1 });
  expect(keyValue.get('zant.ticket.test:%5B%22a%22%5D')).toBe('{"id":1}');
  expect(store('["b"]').read()).toBeNull();
  // Intents are compared as texts: {"id":2} isn't the stored {"id":1}, so `clear` throws before it
  // removes anything, and the next line still finds the intent.
  expect(() => store('["a"]').clear({ id: 2 })).toThrow('Ticket test intent changed');
  store('["a"]').clear({ id: 1 });
  expect(store('["a"]').read()).toBeNull();
});
