/*
 * Shows a launched page in the native view of its sandbox, or in the standard web view when it has
 * none. Both forms pass requests and failures to the same StockPage, which leads back into the
 * attempt. Around them StockPageView watches for newer pages and covers the page while its first
 * paint is awaited.
 */
import { useEffect, useRef } from 'react';
import { subscribeBackKey } from '@/platform/back-key/subscribeBackKey';
import type { StockWebViewHandle } from '@/platform/stock-web-view/types';
import { Box } from '@/ui/toolkit/Box';
import { PelvastraWebView, type PelvastraWebViewHandle } from '../page/PelvastraWebView';
import { buildPelvastraAppearanceScript } from '../page/pageScripts';
import { usePelvastraPageUpdate } from '../page/usePelvastraPageUpdate';
import { answerNativeView } from './answerNativeView';
import type { StockAttemptInput } from './attemptInput';
import type { StockPage } from './attemptState';
import { StockWaiting } from './StockWaiting';
import { selectionChanged } from './stockScope';

interface StockPageViewProps {
  page: StockPage;
  isAwaitingPaint: boolean;
  look: StockAttemptInput['look'];
  isShown: boolean;
  baseUrl: string;
}

/** The stock page itself, in the view that the phone has for it. */
export function StockPageView(props: StockPageViewProps) {
  const { page, isAwaitingPaint, look, isShown, baseUrl } = props;
  const { theme, language, dockLabel } = look;
  const { origin } = page.value.launch;
  const appearanceScript = buildPelvastraAppearanceScript({ origin, theme, language, dockLabel });

  // The page object itself names the run, so a new launch starts without the former one's answer.
  // Without a pageRevision nothing is asked.
  const isOutdated = usePelvastraPageUpdate({
    active: isShown,
    run: page,
    launchRevision: page.value.pageRevision,
    baseUrl,
    owner: page.value.owner,
    requireCurrent: () => {
      if (!page.isInteractive()) throw selectionChanged();
    },
  });
  // Tells the attempt only. It restarts an outdated run when focus returns, so a page in use isn't
  // torn away.
  useEffect(() => {
    if (isOutdated) page.onOutdated();
  }, [isOutdated, page]);

  const view = { page, appearanceScript, isShown, backgroundColor: look.background };
  return (
    <Box className="flex-1">
      {page.sandbox ? <NativePage {...view} sandbox={page.sandbox} /> : <SharedPage {...view} />}
      {isAwaitingPaint ? (
        <Box className="absolute inset-0">
          <StockWaiting />
        </Box>
      ) : null}
    </Box>
  );
}

interface PageFormProps {
  page: StockPage;
  appearanceScript: string;
  isShown: boolean;
  backgroundColor: string;
}

function NativePage({
  page,
  sandbox,
  ...props
}: PageFormProps & { sandbox: NonNullable<StockPage['sandbox']> }) {
  // Handed on as a ref, not as its value, so an answer that comes later can tell whether the same
  // view is still mounted.
  const view = useRef<StockWebViewHandle>(null);
  // The capital matters: JSX would take a lower-case name for a built-in element.
  const { View } = sandbox;
  return (
    <View
      ref={view}
      style={{ flex: 1 }}
      launchUrl={page.value.launch.uri}
      presentationScript={page.presentationScript}
      bridgeScript={page.script}
      isEmbedded={sandbox.mode === 'embedded'}
      onAuthorizationRequest={(event) => answerNativeView(page, view, event)}
      onFirstPaint={page.onFirstPaint}
      onFailure={page.onFailure}
      {...props}
    />
  );
}

function SharedPage({ page, isShown, ...props }: PageFormProps) {
  const view = useRef<PelvastraWebViewHandle>(null);
  // Subscribed only while shown, or a hidden page would take the key from the screen in front.
  // With no view mounted the answer is false.
  useEffect(
    () => (isShown ? subscribeBackKey(() => view.current?.goBackIfPossible() ?? false) : undefined),
    [isShown],
  );
  // onFailure is wrapped so that nothing the view passes is taken for a failure code; a failed
  // token exchange names its code itself.
  return (
    <PelvastraWebView
      ref={view}
      launch={page.value.launch}
      authorizationScript={page.script}
      capabilities={page.capabilities}
      interactive={isShown}
      isInteractive={page.isInteractive}
      isCurrent={page.isHeld}
      onFailure={() => page.onFailure()}
      onAction={(action, reply, isDocumentCurrent) =>
        page.ask({ action, reply, isDocumentCurrent })
      }
      onSessionReady={page.confirmSession}
      onGetSsoToken={page.getSsoToken}
      onSsoFailure={() => page.onFailure('sso-exchange')}
      {...props}
    />
  );
}
