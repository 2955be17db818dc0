import type { HttpFetch } from './types';

export const httpFetch: HttpFetch = (url, init) => fetch(url, init);
