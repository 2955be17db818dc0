import type { UseQueryResult } from '@tanstack/react-query';
import { useAtServerTime } from './ticketClock';

/** Runs `refresh` just after the time that the newest answer names, by the server's clock. */
export function useReadAgainAt<Data>(
  read: { query: UseQueryResult<Data>; enabled: boolean },
  findTime: (answer: Data) => string,
  refresh: () => unknown,
): void {
  const { data, isError, isFetching } = read.query;
  const isWaiting = read.enabled && data !== undefined && !isError && !isFetching;
  useAtServerTime(isWaiting ? findTime(data) : null, () => void refresh());
}
