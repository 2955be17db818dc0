/**
 * The standard fetch, except that:
 * - `redirect: 'error'` is kept on every platform: React Native's own fetch follows redirects
 *   whatever it is told;
 * - a request that was aborted or ran past its deadline fails with an error named "AbortError", one
 *   without a (whole) answer with a TypeError "Network request failed". The platform's own error is
 *   its cause. The same holds while the body is read.
 */
export type HttpFetch = (url: string, init?: RequestInit) => Promise<Response>;
