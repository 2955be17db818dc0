import { useState } from 'react';
import { shallow } from 'zustand/shallow';

/**
 * The same object for as long as none of its values changes. Work that was started for it is out of
 * date as soon as the screen draws with another one, also when its values come back.
 */
export function useStableRecord<T extends object>(next: T): T {
  const [current, setCurrent] = useState(next);
  if (shallow(current, next)) return current;
  setCurrent(next);
  return next;
}
