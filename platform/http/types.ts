/**
 * The standard fetch, except that `redirect: 'error'` is kept on every platform:
 * React Native's own fetch follows redirects whatever it is told.
 */
export type HttpFetch = (url: string, init?: RequestInit) => Promise<Response>;
