import { useInsertionEffect, useState } from 'react';

/** The same function at all times, which calls the one of the last drawing. */
export function useLatest<Input extends readonly unknown[], Output>(
  callback: (...input: Input) => Output,
): (...input: Input) => Output {
  const [latest] = useState({ callback });
  useInsertionEffect(() => {
    latest.callback = callback;
  });
  const [call] = useState(
    () =>
      (...input: Input) =>
        latest.callback(...input),
  );
  return call;
}
