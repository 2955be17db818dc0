import { fetch } from 'expo/fetch';
import { translateFailures } from './translateFailures';
import type { HttpFetch } from './types';

/** Streams bodies and keeps `redirect`, unlike React Native's own fetch. */
export const httpFetch = translateFailures(fetch as unknown as HttpFetch);
