/**
 * For each connection. A power cut must not undo a commit: keys are deleted on the strength of one.
 * What is deleted, secrets among it, must not stay in the file. With 16 MB of cache, a search through
 * a long table reads the file once, not each time.
 */
export const SET_UP =
  'PRAGMA synchronous = EXTRA; PRAGMA secure_delete = ON; PRAGMA cache_size = -16000';

/** For a damaged file: SQLite refuses one that has lost its end, unless its tables could be mended by hand. */
export const SET_UP_DAMAGED = 'PRAGMA writable_schema = ON';
