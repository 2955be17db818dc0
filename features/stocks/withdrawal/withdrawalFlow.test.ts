/*
 * Shows what one poll makes of a withdrawal when the query fails: the pending marker decides the
 * error. A marker that is present or unreadable leaves the outcome unknown, and only a marker
 * known to be absent means that the submission failed. If the page has gone, no error is set and
 * the request is closed once.
 */
import { createWithdrawalFlow, type WithdrawalPorts } from './createWithdrawalFlow';
import type { WithdrawalClient } from './openPelvastraWithdrawalClient';

type Pending = () => Promise<unknown>;
const fail: Pending = () => Promise.reject(new Error('Not now'));

test.each<[string, Pending, boolean, string | null, number]>([
  ['its marker stays', async () => ({}), false, 'pelvastra.withdrawal.queryUnknown', 0],
  ['its marker is unreadable', fail, false, 'pelvastra.withdrawal.queryUnknown', 0],
  ['the service never got it', async () => null, false, 'pelvastra.withdrawal.submitFailed', 0],
  ['the page has gone', fail, true, null, 1],
])(
  'a withdrawal that nobody can tell of, and %s',
  async (_case, pending, isOver, error, timesClosed) => {
    const request = {
      requireCurrent: (): void => {
        if (isOver) throw new Error('PELVASTRA_WITHDRAWAL_SCOPE_CHANGED');
      },
      close: jest.fn(),
    };
    const flow = createWithdrawalFlow({ request, baseUrl: '' } as unknown as WithdrawalPorts);
    await flow.load();
    // The state is set after loading, so that the error checked below comes from the poll and not
    // from `load`.
    flow.store.setState({
      client: { query: fail, pending } as unknown as WithdrawalClient,
      activeTerms: { partnerRequestNo: 'w1' } as never,
      quote: {} as never,
      error: null,
    });
    await flow.poll();
    expect(flow.store.getState().error).toBe(error);
    expect(request.close).toHaveBeenCalledTimes(timesClosed);
  },
);
