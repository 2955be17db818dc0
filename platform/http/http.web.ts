/*
 * Sends requests through the browser's own fetch and gives its failures the common wording.
 */
import { translateFailures } from './translateFailures';

export const httpFetch = translateFailures((url, init) => fetch(url, init));
