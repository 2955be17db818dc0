/*
 * Follows the key of one mounted hook while its scope and user change, to show which changes give
 * a page a new key.
 */
import { renderHook } from '@testing-library/react-native';
import type { TicketFunds } from './ticketFunds';
import { useFundsContentKey } from './useFundsContentKey';

type Props = { scopeKey: string; userId?: number };

test('only another account starts a page afresh, no session that arrives or is renewed', () => {
  const { result, rerender } = renderHook(
    ({ scopeKey, userId }: Props) =>
      useFundsContentKey({ scopeKey, session: userId ? { userId } : null } as TicketFunds),
    { initialProps: { scopeKey: 'a' } },
  );
  const keyOf = (props: Props) => {
    rerender(props);
    return result.current;
  };
  const first = result.current;
  expect(keyOf({ scopeKey: 'a', userId: 1 })).toBe(first);
  // The session is gone for a moment, but the hook remembers user 1, whose return therefore
  // changes nothing.
  expect(keyOf({ scopeKey: 'a' })).toBe(first);
  expect(keyOf({ scopeKey: 'a', userId: 1 })).toBe(first);
  // User 2 replaces user 1, so the key goes from "a:1" to "a:2".
  const second = keyOf({ scopeKey: 'a', userId: 2 });
  expect(second).not.toBe(first);
  expect([first, second]).not.toContain(keyOf({ scopeKey: 'b', userId: 2 }));
});
