/*
 * Maps the wallet API's requests to the objects that hold its state, and wraps what they return in
 * the success envelope. `answer` tries the open routes first, which need no session. For paths
 * under `/wallet-app/v1` it then demands a session, strips that prefix and looks among the session
 * routes. A handler returns plain data or a promise of it, and refuses by throwing.
 */
import type { EvmChains } from '../chain/EvmChains';
import type { Conditions } from '../conditions';
import { isRecord, parseJson, type Service, type StandinRequest } from '../http';
import type { AppPackages } from '../releases/AppPackages';
import { createMemeRoutes } from '../swap/memeRoutes';
import { createSwapRoutes } from '../swap/swapRoutes';
import type { ClientRecords } from '../wallet-core/ClientRecords';
import { announcements, appConfig, dapps, winddown } from '../wallet-core/content';
import { coreMarketSnapshot } from '../wallet-core/coreMarket';
import { DeviceTrust } from '../wallet-core/DeviceTrust';
import type { Session } from '../wallet-core/deviceProof';
import { ApiCode, ApiRefusal, successReply } from '../wallet-core/envelope';
import { findRoute } from '../wallet-core/findRoute';
import { answerHistoryPage } from '../wallet-core/historyPage';
import type { Mining } from '../wallet-core/mining';
import { answerQuotes } from '../wallet-core/quotes';
import type { Sessions } from '../wallet-core/sessions';
import type { WalletRegistry } from '../wallet-core/wallets';

type WalletCoreParts = {
  chains: EvmChains;
  conditions: Conditions;
  sessions: Sessions;
  wallets: WalletRegistry;
  mining: Mining;
  packages: AppPackages;
  clients: ClientRecords;
};

/** A path part "*" stands for any text and is handed on, decoded. */
type OpenRoute = (request: StandinRequest, ...parts: string[]) => unknown;
/**
 * The session has been demanded before such a route is called, so a handler can rely on it and
 * take the account from it.
 */
type SessionRoute = (session: Session, request: StandinRequest, ...parts: string[]) => unknown;

/** The wallet-core API. */
export function createWalletCore({
  chains,
  conditions,
  sessions,
  wallets,
  mining,
  packages,
  clients,
}: WalletCoreParts): Service {
  // One instance serves all the device-trust routes, so a challenge and its completion reach the
  // same object.
  const trust = new DeviceTrust(conditions, sessions, wallets);
  // Keys hold the method and the full path, unlike those of `sessionRoutes`, whose paths begin
  // after `/wallet-app/v1`. The three auth routes stand here because they are how a caller comes
  // by a session; in the other table they would demand one first.
  const openRoutes: Record<string, OpenRoute> = {
    'GET /app/config': (request) => appConfig(languageOf(request)),
    'GET /app/announcements': (request) => announcements(languageOf(request)),
    'GET /app/dapps': (request) => dapps(languageOf(request)),
    'POST /app/versions': (request) => packages.newest(languageOf(request)),
    'GET /app/market/bsc-core-snapshot': () => coreMarketSnapshot(conditions.now()),
    'POST /app/market/quotes': (request) => answerQuotes(request.body),
    'GET /marudo/public/status': () => mining.status(),
    'GET /winddown/config': () => winddown(conditions.now(), conditions.ticket.closesAt),
    'POST /wallet-app/v1/auth/challenge': (request) => sessions.challenge(request),
    'POST /wallet-app/v1/auth/session': (request) => sessions.signIn(request),
    'POST /wallet-app/v1/auth/refresh': (request) => sessions.refresh(request),
  };

  // For `PATCH /wallets/42` the handler gets the session, the request and `42`. The swap and meme
  // routes are spread in last, so a key of theirs that equals one above would replace it.
  const sessionRoutes: Record<string, SessionRoute> = {
    'PUT /client/profile': (session, request) => clients.takeProfile(session, request),
    'POST /client/events/batch': (session, request) => clients.takeEvents(session, request),
    'PUT /push-token': (session, request) => clients.takePushToken(session, request),
    'DELETE /push-token': () => clients.removePushToken(),
    'GET /messages': (session, request) => clients.listMessages(session, languageOf(request)),
    'POST /messages/*/read': (session, _request, code = '') => clients.readMessage(session, code),
    'GET /chains': () => ({ list: [{ chainId: '1' }, { chainId: '11155111' }] }),
    'POST /chain/history-page': (_session, request) => answerHistoryPage(chains, request),
    'POST /marudo/mining/access': (session, request) =>
      mining.grantAccess(session, parseJson(request.body)),
    'GET /wallets': ({ accountId }) => ({ list: wallets.list(accountId) }),
    'POST /wallets': ({ accountId }, request) =>
      wallets.register(accountId, parseJson(request.body)),
    'POST /wallets/batch': ({ accountId }, request) => ({
      list: listIn(request, 'wallets').map((wallet) => wallets.register(accountId, wallet)),
    }),
    'PATCH /wallets/*': ({ accountId }, request, id = '') =>
      wallets.update(accountId, id, parseJson(request.body)),
    'POST /wallets/*/ownership-challenge': ({ accountId }, _request, id = '') =>
      wallets.challengeOwner(accountId, id),
    'POST /wallets/*/verify-ownership': ({ accountId }, request, id = '') => {
      // A body that is not an object passes on undefined as the signature, which leaves the
      // decision to `verifyOwner`.
      const body = parseJson(request.body);
      return wallets.verifyOwner(accountId, id, isRecord(body) ? body.signature : undefined);
    },
    'GET /wallets/*/overview': ({ accountId }, _request, id = '') => wallets.get(accountId, id),
    'POST /wallets/*/sync': ({ accountId }, _request, id = '') => {
      // The result is dropped, so this call can change the reply only by throwing, in which case
      // no empty success is sent.
      wallets.get(accountId, id);
      return {};
    },
    'GET /wallets/*/transactions': ({ accountId }, _request, id = '') => {
      // As with sync, the lookup runs ahead of a fixed answer: the list is empty and has no next
      // page, whichever wallet is asked for.
      wallets.get(accountId, id);
      return { items: [], nextCursor: null };
    },
    'GET /wallets/*/transfers': ({ accountId }, _request, id = '') => {
      wallets.get(accountId, id);
      return { items: [], nextCursor: null };
    },
    'POST /transactions/submitted': () => ({}),
    'GET /device-trust/devices': (session, request) => trust.list(session, request),
    'POST /device-trust/action-challenge': (session, request) => trust.challenge(session, request),
    'POST /device-trust/action-complete': (session, request) => trust.complete(session, request),
    ...createSwapRoutes(conditions, wallets),
    ...createMemeRoutes(conditions),
  };

  async function answer(request: StandinRequest): Promise<unknown> {
    // The open routes have to be tried before the prefix check, since the auth paths lie under the
    // same prefix and would otherwise be asked for a session.
    const open = findRoute(openRoutes, request.method, request.path);
    if (open) return open.route(request, ...open.parts);
    const root = '/wallet-app/v1';
    // The slash keeps out a path such as `/wallet-app/v10/wallets`. Only the root is cut off
    // below, so `/wallet-app/v1/wallets` is looked up as `/wallets`, with its leading slash.
    if (request.path.startsWith(`${root}/`)) {
      // The session is demanded before the path is looked up, so a caller whose session is refused
      // gets that refusal even for a path that does not exist.
      const session = sessions.require(request);
      const found = findRoute(sessionRoutes, request.method, request.path.slice(root.length));
      if (found) return found.route(session, request, ...found.parts);
    }
    // Reached by paths outside the root as well as by those under it that match no route.
    throw new ApiRefusal(404, ApiCode.missing, `No such path: ${request.method} ${request.path}`);
  }

  // Only successes are wrapped here; a refusal thrown by a route passes on to the caller of this
  // service.
  return async (request) => successReply(await answer(request));
}

/**
 * The header is handed on as it was sent, such as `de-DE,de;q=0.9`, without being parsed; a
 * missing one becomes empty text.
 */
function languageOf(request: StandinRequest): string {
  return request.headers['accept-language'] ?? '';
}

/**
 * A missing list and a value that is not an array are refused alike, while an empty array passes
 * and gives an empty result. The elements stay unchecked, so whoever uses them has to look at
 * each.
 */
function listIn(request: StandinRequest, name: string): unknown[] {
  const body = parseJson(request.body);
  const list = isRecord(body) ? body[name] : undefined;
  if (!Array.isArray(list)) throw new ApiRefusal(400, 400, `${name} is missing`);
  return list;
}
