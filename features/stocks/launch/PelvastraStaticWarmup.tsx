/*
 * Renders a hidden web view with a generated page, as idle work, when the app is usable and this
 * revision isn't warm yet. The page answers with a message that carries the id of the attempt;
 * success is recorded for the revision, and success, failure or silence alike end with the web
 * view taken away.
 */
import { useEffect, useState } from 'react';
import { PELVASTRA_TEST_H5_ORIGIN } from '@/config/deployment';
import { scheduleIdleWork } from '@/platform/idle/scheduleIdleWork';
import type { PageMessage } from '@/platform/web-view/types';
import { WebView } from '@/platform/web-view/WebView';
import { Box } from '@/ui/toolkit/Box';
import { isAppUsable } from '../session/stockScope';
import {
  buildPelvastraStaticWarmupHtml,
  isPelvastraStaticWarm,
  recordPelvastraStaticWarmup,
} from './staticWarmup';

const START_WITHIN_MS = 2000;
const GIVE_UP_MS = 8000;
const BASE_URL = `${PELVASTRA_TEST_H5_ORIGIN}/`;

/** Loads the files of the test pages into the web view's cache, unseen, once a week. */
export function PelvastraStaticWarmup({ revision }: { revision: string }) {
  const [id, setId] = useState<string | null>(null);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const cancel = scheduleIdleWork(() => {
      if (isPelvastraStaticWarm(revision) || !isAppUsable()) return;
      setId(crypto.randomUUID());
      // A page that never answers is dropped after 8 seconds and not recorded.
      timer = setTimeout(() => setId(null), GIVE_UP_MS);
    }, START_WITHIN_MS);
    return () => {
      cancel();
      // Clearing undefined does nothing, which covers an unmount before the idle work has run.
      clearTimeout(timer);
    };
  }, [revision]);
  if (id === null) return null;

  const readMessage = ({ data }: PageMessage) => {
    // The id keeps an answer from an earlier attempt from being recorded for this one.
    if (data === `${id}:ok`) recordPelvastraStaticWarmup(revision);
    if (data === `${id}:ok` || data === `${id}:failed`) setId(null);
  };
  return (
    <Box
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      className="absolute h-[1px] w-[1px] opacity-0"
      style={{ pointerEvents: 'none' }}
    >
      <WebView
        source={{ html: buildPelvastraStaticWarmupHtml(id), baseUrl: BASE_URL }}
        mayLoad={({ url }) => url === 'about:blank' || url === BASE_URL}
        mediaCapture="deny"
        onMessage={readMessage}
        onLoadError={() => setId(null)}
      />
    </Box>
  );
}
