import { useState } from 'react';

/**
 * An object of its own for each scope: nothing of what it holds reaches the next one. A list is another scope
 * as soon as one of its parts is another.
 */
export function useScopedObject<T>(scope: unknown, create: () => T): T {
  const [held, setHeld] = useState(() => ({ scope, value: create() }));
  const current = isSame(held.scope, scope) ? held : { scope, value: create() };
  if (current !== held) setHeld(current);
  return current.value;
}

function isSame(one: unknown, other: unknown): boolean {
  if (!Array.isArray(one) || !Array.isArray(other)) return one === other;
  return one.length === other.length && one.every((part, index) => part === other[index]);
}
