/*
 * Holds the report of a finished load back for a moment, so that a failure told right after it can
 * take its place. A start opens a fresh record, the end sets a timer, and a failure reports at
 * once; the record's flag lets only the first report of a load through. Leaving the view drops a
 * report that still waits.
 */
import { useEffect, useRef } from 'react';
import { isTrustedActivityOrigin } from '@/config/activityPages';
import { trackClientEvent } from '@/features/client-platform/trackClientEvent';

/** A failed page tells first that it ended, and then that it failed. */
const FAILURE_GRACE_MS = 100;

type LoadFailure = 'load_failed' | 'http_error';

interface Load {
  isReported: boolean;
  /** Its end, which a failure may still overtake. */
  ending?: { url: string; timer: ReturnType<typeof setTimeout> };
}

/** Reports how each page load ended, once. */
export function useDocumentLoad(onDocumentLoad?: (url: string) => void) {
  const load = useRef<Load>({ isReported: false });

  const report = (url: string, failure?: LoadFailure) => {
    clearTimeout(load.current.ending?.timer);
    load.current.ending = undefined;
    if (load.current.isReported) return;
    load.current.isReported = true;
    const properties = {
      result: failure ? 'failed' : 'loaded',
      reason_code: failure,
      destination_kind: isTrustedActivityOrigin(url) ? 'official' : 'external',
    };
    trackClientEvent('dapp_load_result', properties, true);
    if (!failure) onDocumentLoad?.(url);
  };
  useEffect(() => () => clearTimeout(load.current.ending?.timer), []);

  return {
    start: () => {
      // A new load within the 100 ms reports the finished one now, before its record is replaced:
      // ended at 0 and followed at 40, it counts as loaded at 40.
      if (load.current.ending) report(load.current.ending.url);
      load.current = { isReported: false };
    },
    end: (url: string) => {
      clearTimeout(load.current.ending?.timer);
      const timer = setTimeout(() => report(url), FAILURE_GRACE_MS);
      load.current.ending = { url, timer };
    },
    fail: (url: string, failure: LoadFailure) => report(url, failure),
  };
}
