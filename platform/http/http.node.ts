import { translateFailures } from './translateFailures';

type HttpHandler = (url: string, init: RequestInit) => Response | Promise<Response>;

const offline: HttpHandler = () => {
  throw new Error('offline');
};

let handler = offline;

/** Every request since the last reset, the oldest first. */
export const httpRequests: { url: string; init: RequestInit }[] = [];

/** Answers from the handler that the test has set; without one the device is offline. */
export const httpFetch = translateFailures(async (url, init = {}) => {
  const { signal } = init;
  signal?.throwIfAborted();
  httpRequests.push({ url, init });
  const aborted = new Promise<never>((_, reject) => {
    signal?.addEventListener('abort', () => reject(signal.reason), { once: true });
  });
  const response = await Promise.race([Promise.resolve().then(() => handler(url, init)), aborted]);
  const redirected = response.status >= 300 && response.status < 400 && response.status !== 304;
  if (redirected && init.redirect === 'error') throw new TypeError('Redirect refused');
  return response;
});

export function setHttpHandler(next: HttpHandler): void {
  handler = next;
}

export function resetHttp(): void {
  handler = offline;
  httpRequests.length = 0;
}
