import type { HttpFetch } from './types';

const BODY_READERS = ['arrayBuffer', 'blob', 'formData', 'json', 'text'] as const;

/** Every platform words its failures in its own way; see `HttpFetch` for what callers get. */
export function translateFailures(fetch: HttpFetch): HttpFetch {
  return async (url, init) => {
    const translated = async <T>(work: () => Promise<T>): Promise<T> => {
      try {
        return await work();
      } catch (error) {
        throw translate(error, init?.signal?.aborted === true);
      }
    };
    const response = await translated(() => fetch(url, init));
    for (const name of BODY_READERS) {
      const read: () => Promise<unknown> = response[name].bind(response);
      Object.defineProperty(response, name, { value: () => translated(read) });
    }
    return response;
  };
}

function translate(cause: unknown, isAborted: boolean): unknown {
  if (isAborted) {
    const error = new Error('The request was aborted', { cause });
    error.name = 'AbortError';
    return error;
  }
  // An answer came, but it is no JSON.
  if ((cause as Error | null)?.name === 'SyntaxError') return cause;
  return new TypeError('Network request failed', { cause });
}
