import { QueryClient, type QueryClientConfig } from '@tanstack/react-query';

/** The library's own defaults hold; each query sets what it needs. */
const defaultQueryClientConfig: QueryClientConfig = {};

export function createQueryClient(): QueryClient {
  return new QueryClient(defaultQueryClientConfig);
}
