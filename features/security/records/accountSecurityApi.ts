import { imRequest } from '@/im/requests/imRequest';
import { captureImRequestIdentity } from '@/im/requests/requestIdentity';
import { IM_ROOT } from '@/im/requests/requestPath';
import type { WalletAuthorizationScope } from '@/wallet/signing/walletAuthorization';
import { isSecurityRequestId, type SecurityActionRequest } from './securityAction';
import {
  type AcceptedSecurityRequest,
  parseChallenge,
  parseRequestResult,
  requireSameIntent,
  type SecurityChallenge,
  type SecurityRequestResult,
} from './securityChallenge';
import {
  parseSecurityDevice,
  parseSecuritySession,
  type SecurityDevice,
  type SecuritySession,
} from './securityDevice';
import { parseSecurityEvent, type SecurityEvent } from './securityEvent';
import { securityInvalid, securityObject } from './securityFields';
import { parseSecurityOverview, type SecurityOverview } from './securityOverview';
import { parseSecurityPage, type SecurityListPage } from './securityPage';
import {
  parseSecurityRecoveryReview,
  type SecurityRecoveryReview,
  type SecurityReviewRequest,
} from './securityRecoveryReview';

/** Whom and which account a call is for. `userId` is the messaging user's; "" for nobody. */
export type SecurityScope = WalletAuthorizationScope;

export interface SecurityHistoryFilter {
  cursor?: string;
  kind?: string;
  result?: string;
}

/** By which the service knows who signed what. */
export interface SecuritySignature {
  walletAddressId: number;
  challengeId: string;
  signature: string;
}

export type SignedSecurityAction = SecurityActionRequest & SecuritySignature;
export type SignedSecurityReview = SecurityReviewRequest & SecuritySignature;

export type AccountSecurityApi = ReturnType<typeof accountSecurityApi>;

const ROOT = `${IM_ROOT}/security`;
const PAGE_SIZE = '20';
const MAX_CURSOR_LENGTH = 1024;
const MAX_FILTER_LENGTH = 128;

/**
 * The security service of the messaging account. A call fails once its scope has changed, even when its
 * answer is there.
 */
export function accountSecurityApi(scope: SecurityScope) {
  async function call<T>(
    path: string,
    parse: (data: unknown) => T,
    options: { searchParams?: Record<string, string>; json?: object } = {},
  ): Promise<T> {
    scope.requireCurrent();
    const identity = captureImRequestIdentity(ROOT);
    if (!scope.userId || scope.userId !== identity.uid) throw new Error('NATIVE_IM_IDENTITY_STALE');
    const requireCurrent = () => {
      scope.requireCurrent();
      identity.requireCurrent();
    };
    const method = options.json ? 'POST' : 'GET';
    const data = await imRequest(`${ROOT}${path}`, {
      ...options,
      method,
      beforeSend: requireCurrent,
    });
    requireCurrent();
    return parse(data);
  }

  return {
    overview: (): Promise<SecurityOverview> => call('/overview', parseSecurityOverview),

    devices: async (cursor?: string): Promise<SecurityListPage<SecurityDevice>> =>
      call('/devices', (data) => parseSecurityPage(data, 'devices', parseSecurityDevice), {
        searchParams: pageQuery({ cursor }),
      }),

    sessions: async (cursor?: string): Promise<SecurityListPage<SecuritySession>> =>
      call('/sessions', (data) => parseSecurityPage(data, 'sessions', parseSecuritySession), {
        searchParams: pageQuery({ cursor }),
      }),

    history: async (filter: SecurityHistoryFilter = {}): Promise<SecurityListPage<SecurityEvent>> =>
      call('/login-history', (data) => parseSecurityPage(data, 'history', parseSecurityEvent), {
        searchParams: pageQuery({ ...filter }),
      }),

    events: async (cursor?: string): Promise<SecurityListPage<SecurityEvent>> =>
      call('/events', (data) => parseSecurityPage(data, 'events', parseSecurityEvent), {
        searchParams: pageQuery({ cursor }),
      }),

    event: async (id: number): Promise<SecurityEvent> => call(eventPath(id), parseSecurityEvent),

    acknowledge: async (id: number): Promise<void> =>
      call(`${eventPath(id)}/read`, requireRead, { json: {} }),

    request: async (requestId: string): Promise<SecurityRequestResult> => {
      requireRequestId(requestId);
      return call(`/requests/${encodeURIComponent(requestId)}`, (data) =>
        parseRequestResult(data, requestId),
      );
    },

    challenge: (
      body: SecurityActionRequest & { walletAddressId: number },
    ): Promise<SecurityChallenge | AcceptedSecurityRequest> =>
      call('/challenge', (data) => readActionChallenge(data, body), { json: body }),

    /** "freeze" alone goes without a signature. */
    action: (body: SignedSecurityAction | SecurityActionRequest): Promise<SecurityOverview> =>
      call('/actions', (data) => readActionAnswer(data, body), { json: body }),

    recoveryReviews: async (cursor?: string): Promise<SecurityListPage<SecurityRecoveryReview>> =>
      call(
        '/recovery/reviews',
        (data) => parseSecurityPage(data, 'reviews', parseSecurityRecoveryReview),
        { searchParams: pageQuery({ cursor }) },
      ),

    reviewChallenge: (
      body: SecurityReviewRequest & { walletAddressId: number },
    ): Promise<SecurityChallenge> =>
      call('/recovery/review/challenge', (data) => readReviewChallenge(data, body.requestId), {
        json: body,
      }),

    review: (body: SignedSecurityReview): Promise<{ reviewed: true; requestId: string }> =>
      call('/recovery/review', (data) => readReviewAnswer(data, body.requestId), { json: body }),
  };
}

function pageQuery(parameters: Record<string, string | undefined>): Record<string, string> {
  const given = Object.entries(parameters).filter((entry): entry is [string, string] =>
    Boolean(entry[1]),
  );
  for (const [name, value] of given) {
    const maxLength = name === 'cursor' ? MAX_CURSOR_LENGTH : MAX_FILTER_LENGTH;
    if (value.length > maxLength) throw securityInvalid();
  }
  return { ...Object.fromEntries(given), limit: PAGE_SIZE };
}

function eventPath(id: number): string {
  if (!Number.isSafeInteger(id) || id < 1) throw securityInvalid();
  return `/events/${id}`;
}

function requireRequestId(requestId: string): void {
  if (!isSecurityRequestId(requestId)) throw new Error('ACCOUNT_SECURITY_INVALID_ACTION');
}

function requireRead(data: unknown): void {
  if (securityObject(data).read !== true) throw securityInvalid();
}

function readActionChallenge(data: unknown, body: SecurityActionRequest) {
  requireRequestId(body.requestId);
  const challenge = parseChallenge(data, body.requestId);
  if (challenge.accepted) requireSameIntent(challenge.acceptedRequest, body);
  return challenge;
}

function readActionAnswer(data: unknown, body: SecurityActionRequest): SecurityOverview {
  const overview = parseSecurityOverview(data);
  requireSameIntent(overview.acceptedRequest, body);
  return overview;
}

function readReviewChallenge(data: unknown, requestId: string): SecurityChallenge {
  requireRequestId(requestId);
  const challenge = parseChallenge(data, requestId);
  if (challenge.accepted) throw securityInvalid();
  return challenge;
}

function readReviewAnswer(data: unknown, requestId: string): { reviewed: true; requestId: string } {
  const { reviewed, requestId: answered } = securityObject(data);
  if (reviewed !== true || answered !== requestId) throw securityInvalid();
  return { reviewed, requestId };
}
