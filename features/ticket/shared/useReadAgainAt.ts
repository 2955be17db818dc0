import type { UseQueryResult } from '@tanstack/react-query';
import { type ServerMoment, useAtServerTime } from './ticketClock';

/** Runs `refresh` just after the moment that the newest answer names, by the server's clock. */
export function useReadAgainAt<Data>(
  read: { query: UseQueryResult<Data>; enabled: boolean },
  findMoment: (answer: Data) => Omit<ServerMoment, 'receivedAt'>,
  refresh: () => unknown,
): void {
  const { data, dataUpdatedAt, isError, isFetching } = read.query;
  const isWaiting = read.enabled && data !== undefined && !isError && !isFetching;
  const moment = isWaiting ? { ...findMoment(data), receivedAt: dataUpdatedAt } : null;
  useAtServerTime(moment, () => void refresh());
}
