import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';
import { captureError } from '@/api/log/captureError';
import type { AppPresence } from './appPresence';
import { fetchWinddownConfig } from './fetchWinddownConfig';

const POLL_MS = 30_000;

/** Asks at the start, at every return to the app, and regularly in between. */
export function useWinddownAnswer(baseUrl: string, { isActive, since }: AppPresence) {
  const queryClient = useQueryClient();
  const queryKey = ['platform-winddown', baseUrl];
  const { data, isError, errorUpdateCount, refetch } = useQuery({
    queryKey,
    queryFn: () =>
      fetchWinddownConfig(baseUrl).catch((error: unknown) => {
        captureError(error, { module: 'winddown', action: 'config' });
        throw error;
      }),
    retry: false,
    refetchInterval: isActive && POLL_MS,
    refetchOnWindowFocus: false,
    // Without a network the request fails at once, where the default would wait for one.
    networkMode: 'always',
  });

  const askAnew = useEffectEvent(async () => {
    // A request from before the return would be joined, and its answer tells nothing new.
    await queryClient.cancelQueries({ queryKey });
    await refetch();
  });
  useEffect(() => {
    const isReturn = isActive && since !== Number.NEGATIVE_INFINITY;
    if (isReturn) void askAnew();
  }, [isActive, since]);

  return {
    /** Nothing after a failure, however recent the last answer is. */
    answer: isError ? undefined : data,
    isPending: data === undefined && errorUpdateCount === 0,
  };
}
