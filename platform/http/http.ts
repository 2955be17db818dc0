import { fetch } from 'expo/fetch';
import type { HttpFetch } from './types';

/** Streams bodies and keeps `redirect`, unlike React Native's own fetch. */
export const httpFetch = fetch as unknown as HttpFetch;
