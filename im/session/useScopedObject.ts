import { useState } from 'react';

/** An object of its own for each scope: nothing of what it holds reaches the next one. */
export function useScopedObject<T>(scope: unknown, create: () => T): T {
  const [held, setHeld] = useState(() => ({ scope, value: create() }));
  const current = held.scope === scope ? held : { scope, value: create() };
  if (current !== held) setHeld(current);
  return current.value;
}
