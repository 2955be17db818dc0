/*
 * Opens one isolated screen of the native module and tells the owner how it ended. The state only
 * moves forward, from idle to open to finished, so the screen is opened at most once and onEnd is
 * called at most once. While it is open, requests arrive as module events, become actions for
 * onAction, and their status goes back to the module.
 */
import { isRecord } from '@/api/isRecord';
import type { StockWebViewModule } from '@/platform/stock-web-view/types';
import type { ProcessSandbox, StockActionStatus, StockProcessSession } from '../session/types';
import { readAndroidPelvastraAction } from './readPageRequest';

/** What older modules take in one piece. */
const LONGEST_SCRIPT = 8192;

type OpenedPage = Parameters<StockProcessSession['start']>[0];

/** Drives the module's own screen, through which one page runs in another process. */
export function createProcessSession(
  module: StockWebViewModule,
  canAsk: boolean,
  ...[id, onEnd, onAction]: Parameters<ProcessSandbox['createSession']>
): StockProcessSession {
  let state: 'idle' | 'open' | 'finished' = 'idle';
  let requests: { remove(): void } | undefined;

  const isOpen = () => state === 'open';
  const finish = () => {
    state = 'finished';
    requests?.remove();
  };
  // A settled screen and a failed reply both lead here. The first one counts, and none does after
  // a cancel.
  const end = (result: 'closed' | 'failed') => {
    if (!isOpen()) return;
    finish();
    onEnd(result);
  };
  const close = () => {
    try {
      module.closeIsolated?.(id);
    } catch {
      // It has gone by itself.
    }
  };

  const onRequest = (event: unknown) => {
    const isOwn = isOpen() && isRecord(event) && event.sessionId === id;
    if (!isOwn || typeof event.id !== 'string' || !/^\d{1,12}$/.test(event.id)) return;
    const requestId = event.id;
    const reply = async (status: StockActionStatus) => {
      if (!isOpen()) return;
      try {
        await module.completeProcessAuthorization?.(id, requestId, status);
      } catch {
        // The session may have ended during the wait. If it hasn't, the page would be left without
        // its answer, so the whole screen is closed as failed.
        if (!isOpen()) return;
        close();
        end('failed');
      }
    };
    // `id` names the event and goes back with the reply, while `requestId` holds the text of the
    // request itself.
    if (typeof event.requestId !== 'string') return;
    const action = readAndroidPelvastraAction(event.requestId);
    if (action) onAction(action, (status) => void reply(status), isOpen);
    else void reply('unavailable');
  };

  return {
    start: (page) => {
      if (state !== 'idle') return;
      state = 'open';
      const bridge = canAsk ? page.authorizationScript : undefined;
      void open(module, id, { ...page, authorizationScript: bridge }, () => {
        requests = module.addListener?.('onProcessAuthorizationRequest', onRequest);
      }).then(
        (result) => end(result === 'closed' ? 'closed' : 'failed'),
        () => end('failed'),
      );
    },
    cancel: () => {
      // Finishing before closing keeps onEnd silent when the closed screen settles. A cancel
      // before the start also rules out a later start.
      const wasOpen = isOpen();
      finish();
      if (wasOpen) close();
    },
  };
}

/** Opens the screen in the newest way that the module knows; settles when it has closed. */
async function open(
  module: StockWebViewModule,
  id: string,
  page: OpenedPage,
  listen: () => void,
): Promise<unknown> {
  const { url, appearanceScript, closeLabel, presentationScript, authorizationScript } = page;
  const target = [id, url, appearanceScript, closeLabel] as const;
  const hasScript = Boolean(presentationScript || authorizationScript);
  if (module.openIsolatedWithPresentation && hasScript) {
    // Listening begins before the screen opens, so that an early request isn't missed.
    if (authorizationScript) listen();
    const scripts = [presentationScript ?? null, authorizationScript ?? null] as const;
    return module.openIsolatedWithPresentation(...target, ...scripts);
  }
  // The older method takes a single script and is used only if there is a bridge; a presentation
  // script alone is dropped.
  const script = authorizationScript && fitLegacyScript(presentationScript, authorizationScript);
  if (module.openIsolatedWithAuthorization && script) {
    listen();
    return module.openIsolatedWithAuthorization(...target, script);
  }
  // A module without this method gives undefined, which the caller reports as failed.
  return module.openIsolated?.(...target);
}

/** Both scripts where they fit, else the bridge alone. */
function fitLegacyScript(presentation = '', bridge = ''): string | null {
  const strip = (script: string) => script.replace(/^[ \t]+/gm, '');
  const both = [strip(presentation), strip(bridge)].filter(Boolean).join('\n');
  // Scripts of 5000 and 3000 characters go together, as 8001 with the line break. With 6000 and
  // 3000 the bridge goes alone, and a bridge over the limit gives null.
  const fitting = [both, strip(bridge)].find(
    (script) => script !== '' && script.length <= LONGEST_SCRIPT,
  );
  return fitting ?? null;
}
