import { useState } from 'react';

/**
 * State that belongs to a scope, as a conversation or a user: under any other one it reads as `start`, and
 * what is set for a scope that has passed changes nothing.
 */
export function useScopedState<T>(
  scope: unknown,
  start: T,
): readonly [T, (update: T | ((held: T) => T)) => void] {
  const [held, setHeld] = useState({ scope, value: start });
  const current = Object.is(held.scope, scope) ? held : { scope, value: start };
  if (current !== held) setHeld(current);
  const setValue = (update: T | ((value: T) => T)) =>
    setHeld((latest) => {
      if (!Object.is(latest.scope, scope)) return latest;
      const value =
        typeof update === 'function' ? (update as (value: T) => T)(latest.value) : update;
      return Object.is(value, latest.value) ? latest : { scope, value };
    });
  return [current.value, setValue];
}
