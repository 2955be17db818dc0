import type { PageMessage, PageState, WebViewHandle } from '@/platform/web-view/types';
import {
  allowsPelvastraNavigation,
  createPelvastraNavigationSession,
  isPelvastraOrigin,
} from '../launch/navigationSession';
import { answerPageCall, type PageOwner } from './answerPageCall';
import { createPelvastraWebViewDocumentProof } from './documentProof';
import { buildReplyScript } from './pageReplies';
import { readPelvastraBridgeRequest } from './readPageRequest';

/** Follows the documents of one view: where they may go, and what the open one may ask for. */
export function createStockDocument(owner: PageOwner) {
  const { launch } = owner;
  const navigation = createPelvastraNavigationSession(launch);
  const proof = createPelvastraWebViewDocumentProof(() => crypto.randomUUID());
  let view: WebViewHandle | null = null;
  let trail: string[] = [];
  let isLoading = true;
  /** One for each document; the address is that of a finished page without a ticket. */
  let open: { url?: string } = {};
  // The platform asks about every load but the first, which a redirect may lead on from.
  navigation.shouldStart(launch.uri, true);

  const replaceOpen = (url?: string) => {
    open = { url };
    proof.clear();
  };
  const arrive = (address: string) => {
    const isPage = !isLoading && allowsPelvastraNavigation(address, launch);
    const url = isPage ? address : undefined;
    if (url !== open.url) replaceOpen(url);
  };
  const goBackIfPossible = () => {
    const previous = trail.at(-2);
    // Behind the first page may lie the launch address, whose ticket is used up.
    const canGoBack = previous !== undefined && allowsPelvastraNavigation(previous, launch);
    const isPossible = owner.isCurrent() && open.url !== undefined && canGoBack;
    if (isPossible) view?.goBack();
    return isPossible;
  };

  return {
    attach: (handle: WebViewHandle | null) => {
      view = handle;
    },
    goBackIfPossible,
    mayLoad: ({ url, isTopFrame }: { url: string; isTopFrame?: boolean }) => {
      const isAllowed = owner.isCurrent() && navigation.shouldStart(url, isTopFrame);
      if (isAllowed && isTopFrame !== false) replaceOpen();
      if (!isAllowed && isTopFrame) owner.onFailure();
      return isAllowed;
    },
    onLoadStart: (url: string) => {
      isLoading = true;
      replaceOpen();
      // A page that replaces its address by the same one seems to start anew.
      const isRepeated = url === trail.at(-1);
      if (owner.isCurrent() && (isRepeated || navigation.started(url))) return;
      view?.stopLoading();
      owner.onFailure();
    },
    onNavigate: (state: PageState) => {
      trail = followTrail(trail, state);
      arrive(state.url);
    },
    onLoadEnd: (url: string) => {
      isLoading = false;
      arrive(url);
    },
    onMessage: ({ data, sender }: PageMessage) => {
      const mayAct = () => owner.isCurrent() && owner.isInteractive();
      if (!mayAct() || !isPelvastraOrigin(sender, launch.origin) || proof.accept(data)) return;
      const request = readPelvastraBridgeRequest(data);
      if (!request) return;
      const isEarly = request.method === 'getCapabilities' || request.method === 'ssoFailed';
      const asked = open;
      if (!isEarly && !asked.url) return;

      const isDocumentCurrent = () => mayAct() && open === asked && view !== null;
      const answer = () => {
        if (!isDocumentCurrent()) return;
        answerPageCall(request, {
          owner,
          navigation,
          pageUrl: asked.url ?? '',
          isDocumentCurrent,
          goBack: goBackIfPossible,
          reply: (reply) => {
            if (isDocumentCurrent()) {
              view?.injectJavaScript(buildReplyScript(launch, request, reply));
            }
          },
        });
      };
      const script = proof.issue({
        id: request.id,
        doc: request.doc,
        text: data,
        origin: launch.origin,
        pageUrl: isEarly ? undefined : asked.url,
        onProved: answer,
      });
      if (script) view?.injectJavaScript(script);
    },
  };
}

/** The addresses from the first page to the open one, as far as the view tells of them. */
function followTrail(trail: string[], { url, canGoBack }: PageState): string[] {
  if (!canGoBack) return [url];
  if (url === trail.at(-1)) return trail;
  return url === trail.at(-2) ? trail.slice(0, -1) : [...trail, url];
}
