/*
 * Carries out the requests that the stock page sends over its bridge and chooses the replies.
 * answerPageCall branches on the method and hands what it doesn't know itself to the owner's
 * `onAction`. Without the needed capability some requests stay unanswered, but `sessionReady`
 * still gets false and `getSsoToken` gets 'unavailable'. Renewing a ticket is the one path where
 * order matters across objects: the navigation session must expect the reload before the page
 * receives the ticket.
 */
import { captureError } from '@/api/log/captureError';
import { appState } from '@/platform/app-state/appState';
import { openAddress } from '@/platform/open-address/openAddress';
import type { PelvastraNavigationSession } from '../launch/navigationSession';
import type { PelvastraLaunch, PelvastraLaunchTicket } from '../launch/types';
import type { ReplyToPage, StockCapabilities, StockPageAction } from '../session/types';
import { isStockAuthenticatorInstallPage } from './authenticatorDownloads';
import { stockBridgeVersions } from './pageBridge';
import { type PageReply, toActionReply } from './pageReplies';
import type { PelvastraBridgeRequest } from './readPageRequest';

/** The attempt that a page belongs to. */
export interface PageOwner {
  launch: PelvastraLaunch;
  capabilities: StockCapabilities;
  /** The page is shown and may act. */
  isInteractive: () => boolean;
  /** Whether the page still belongs to the running attempt. */
  isCurrent: () => boolean;
  onFailure: () => void;
  onAction: (action: StockPageAction, reply: ReplyToPage, isDocumentCurrent: () => boolean) => void;
  /**
   * The returned value goes back to the page, and true also ends the wait for a renewal.
   */
  onSessionReady: (userCode: string) => boolean;
  /**
   * A rejection reaches the page as 'unavailable', without its reason.
   */
  onGetSsoToken: (isDocumentCurrent: () => boolean) => Promise<PelvastraLaunchTicket>;
  onSsoFailure: () => void;
}

interface AskingDocument {
  owner: PageOwner;
  navigation: PelvastraNavigationSession;
  pageUrl: string;
  isDocumentCurrent: () => boolean;
  goBack: () => void;
  reply: (reply: PageReply) => void;
}

/** Does what a proved request asks for. Whatever the launch doesn't allow gets no answer. */
export function answerPageCall(request: PelvastraBridgeRequest, document: AskingDocument): void {
  const { owner, navigation, reply } = document;
  const { capabilities } = owner;
  switch (request.method) {
    case 'getCapabilities':
      reply({ ok: true, value: stockBridgeVersions(capabilities) });
      return;
    case 'openAuthenticatorDownload':
      // Judges the page that asks, not the address it wants opened.
      if (!isStockAuthenticatorInstallPage(document.pageUrl)) return;
      // The reply goes out before the opening is tried, so true means accepted, not opened. A
      // later failure is only logged.
      reply({ ok: true, value: true });
      void openDownload(request.url);
      return;
    case 'sessionReady': {
      // Without `sessionRenewal` the owner isn't asked at all, and an awaited renewal stays in
      // place.
      const isAccepted = capabilities.sessionRenewal && owner.onSessionReady(request.userCode);
      if (isAccepted) navigation.confirmSession();
      reply({ ok: true, value: isAccepted });
      return;
    }
    case 'ssoFailed':
      if (!capabilities.sessionRecovery) return;
      reply({ ok: true, value: true });
      owner.onSsoFailure();
      return;
    case 'getSsoToken':
      void renewTicket(document);
      return;
    case 'close':
      if (!capabilities.close || appState.current() !== 'active') return;
      // Replies first, while the document that asked is still shown; going back may replace it.
      reply({ ok: true, value: true });
      document.goBack();
      return;
    default:
      owner.onAction(
        request,
        (status) => {
          // Some statuses may yield no answer, and then nothing is sent. `isDocumentCurrent` is
          // passed on as a function, so that the owner can check it at the moment of acting and
          // not just now.
          const answer = toActionReply(request, status);
          if (answer) reply(answer);
        },
        document.isDocumentCurrent,
      );
  }
}

async function renewTicket({
  owner,
  navigation,
  pageUrl,
  isDocumentCurrent,
  reply,
}: AskingDocument): Promise<void> {
  const unavailable = { ok: false, value: 'unavailable' };
  if (!owner.capabilities.sessionRenewal) return reply(unavailable);
  try {
    const ticket = await owner.onGetSsoToken(isDocumentCurrent);
    // The document is checked first, so a page that was left during the wait registers no renewal.
    // expectRenewal refuses while an earlier one is pending: if one was registered at 0 s, a
    // request at 10 s gets 'unavailable' and its ticket is withheld, unless the reload or
    // confirmSession has cleared the first. After 30 s it has lapsed.
    const isAwaited = isDocumentCurrent() && navigation.expectRenewal(pageUrl, ticket);
    reply(isAwaited ? { ok: true, value: ticket } : unavailable);
  } catch {
    // Whoever renews has reported it.
    reply(unavailable);
  }
}

/**
 * Catches its own errors because the caller doesn't wait for it; a rejection would otherwise go
 * unhandled.
 */
async function openDownload(url: string): Promise<void> {
  try {
    await openAddress(url);
  } catch (cause) {
    captureError(new Error('PELVASTRA_AUTHENTICATOR_DOWNLOAD_OPEN_FAILED', { cause }), {
      operation: 'pelvastra_authenticator_download',
    });
  }
}
