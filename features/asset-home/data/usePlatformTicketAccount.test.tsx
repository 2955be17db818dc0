/*
 * Lets every request fail after a second and watches the hook for a minute of fake time. It checks
 * two things together: that the status never wavers while new attempts run, and that few attempts
 * are made.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { usePlatformTicketAccount } from './usePlatformTicketAccount';

/**
 * The delay leaves each attempt under way for a while, so a status that changed during it could be
 * seen.
 */
const mockRequest = jest.fn(async () => {
  await new Promise((resolve) => setTimeout(resolve, 1000));
  throw new TypeError('Network request failed');
});
/**
 * The same object on every render, with a session, so the status depends on the balances alone.
 */
const mockFunds = {
  status: 'ready',
  session: { accessToken: 'funds' },
  scopeForCurrent: () => ({ requireCurrent: () => {} }),
};
jest.mock('expo-router', () => ({ useIsFocused: () => true }));
jest.mock('@/api/wallet-core/request', () => ({ walletCoreRequest: () => mockRequest() }));
jest.mock('@/payments/funds/useTicketFundsSession', () => ({
  useTicketFundsSession: () => mockFunds,
}));

test('an outage is looked at ever less often, and the page stands still meanwhile', async () => {
  jest.useFakeTimers();
  const client = new QueryClient();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  );
  const { result, unmount } = renderHook(() => usePlatformTicketAccount(true), { wrapper });
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  // The first request fails after 1000 ms, so the loading state is over before statuses are
  // collected.
  await pass(1500);
  // A single return to loading would add a second entry and fail the comparison.
  const seen = new Set<string>();
  for (let second = 0; second < 60; second += 1) {
    await pass(1000);
    seen.add(result.current.status);
  }
  expect([...seen]).toEqual(['unavailable']);
  // Counts the first request too: three within 61.5 seconds.
  expect(mockRequest).toHaveBeenCalledTimes(3);
  unmount();
  client.clear();
  jest.useRealTimers();
});
