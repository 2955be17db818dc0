/*
 * Answers the calls about an account's devices, sessions, records, protective actions and recovery
 * reviews. The inner handlers take an `Asking`, which `withAsker` puts together for each call
 * after the account has met the session. A signed change takes two calls: the challenge route
 * hands `proofs` an object made from the request, and the later call makes that object again from
 * its own fields and has it checked before changing anything. The two calls must therefore agree
 * on every field that goes into it, including the account's version. Freezing is the one action
 * that goes without a proof.
 */
import type { StandinRequest } from '../../http';
import { ApiCode, ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import type { Sessions } from '../../wallet-core/sessions';
import { choiceIn, type Fields, fieldsOf, flagIn, noteIn, textIn, wholeIn } from '../fields';
import type { Identities } from '../identity/Identities';
import type { Person } from '../people/People';
import { SECURITY_ACTIONS, type SecurityRequest } from '../security/SecurityAccount';
import { type SecurityCenter, socialAccountIdOf } from '../security/SecurityCenter';
import type { SecurityProofs } from '../security/SecurityProofs';
import {
  type Asking,
  describeDevices,
  describeOverview,
  describeRecord,
  describeReview,
  describeSessions,
  NETWORK,
} from '../security/securityRecords';
import type { Routes } from './route';

/**
 * Like `Route`, but with the whole `Asking` in place of the person; `withAsker` turns one into the
 * other.
 */
type SecurityRoute = (asking: Asking, request: StandinRequest, ...parts: string[]) => unknown;

/**
 * The upper bound for ids and versions, above which a JavaScript number no longer tells
 * neighbouring integers apart.
 */
const MOST = Number.MAX_SAFE_INTEGER;
/**
 * Fields of the proof that may stand beside those of an action. They pass the check for unknown
 * fields but never enter the `SecurityRequest`.
 */
const OWN_KEYS = ['walletAddressId', 'challengeId', 'signature'];

/** Who may use an account, and what was done about it. */
export function createSecurityRoutes(
  center: SecurityCenter,
  proofs: SecurityProofs,
  identities: Identities,
  sessions: Sessions,
): Routes {
  const routes: Record<string, SecurityRoute> = {
    'GET /security/overview': (asking) => describeOverview(asking),
    'GET /security/devices': ({ person, session }, request) =>
      pageOf('devices', describeDevices(center.accountOf(person), session), request),
    'GET /security/sessions': ({ person, session }, request) =>
      pageOf('sessions', describeSessions(center.accountOf(person), session), request),
    'GET /security/login-history': ({ person, session }, request) => {
      // A filter that is absent or empty lets everything through, and two given ones must both
      // match. They apply to the described records and before paging, so the cursor counts matches
      // only.
      const [kind, result] = [request.query.get('kind'), request.query.get('result')];
      const logins = center
        .accountOf(person)
        .logins.map((login) => describeRecord(login, session))
        .filter((login) => (!kind || login.kind === kind) && (!result || login.result === result));
      return pageOf('history', logins, request);
    },
    'GET /security/events': ({ person, session }, request) => {
      const { records } = center.accountOf(person);
      const events = records.map((record) => describeRecord(record, session));
      return pageOf('events', events, request);
    },
    'GET /security/events/*': ({ person, session }, _request, id = '') =>
      describeRecord(recordOf(person, id), session),
    'POST /security/events/*/read': ({ person }, _request, id = '') => {
      // `recordOf` gives the entry of the account's own list and not a copy, so the mark is there
      // for later reads.
      recordOf(person, id).read = true;
      return { read: true };
    },
    'GET /security/requests/*': (asking, _request, requestId = '') => {
      // An unknown id is no error here: the answer says `accepted: false`. A caller who lost the
      // reply to an action can thus find out whether it took effect.
      const accepted = center.accountOf(asking.person).accepted.get(requestId);
      return {
        requestId,
        accepted: accepted !== undefined,
        overview: describeOverview(asking, accepted),
      };
    },
    'POST /security/challenge': (asking, request) => {
      const fields = fieldsOf(request);
      const wanted = readAction(fields, ['walletAddressId']);
      const accepted = center.accountOf(asking.person).accepted.get(wanted.requestId);
      // This must come before `requireAllowed`, which refuses an accepted id as a conflict. Here a
      // repeated request gets its outcome instead of a new challenge.
      if (accepted) {
        const overview = describeOverview(asking, accepted);
        return { requestId: wanted.requestId, accepted: true, overview };
      }
      requireAllowed(asking, wanted);
      return proofs.challenge(asking, fields.walletAddressId, signedFor(asking, wanted));
    },
    'POST /security/actions': async (asking, request) => {
      const fields = fieldsOf(request);
      // Taken from the raw fields, because the action decides which further keys `readAction` lets
      // pass. A freeze that carries a `signature` is refused for unknown fields.
      const isFreeze = fields.action === 'freeze';
      const wanted = readAction(fields, isFreeze ? [] : OWN_KEYS);
      // A repeated id or an outdated version is turned down before the proof is looked at.
      requireAllowed(asking, wanted);
      if (!isFreeze) await proofs.check(asking, fields, signedFor(asking, wanted));
      const account = center.accountOf(asking.person);
      const shutOut = account.act(wanted, asking.session);
      // Composed between `act` and `shutOut`, so the answer shows the account as the action left
      // it, before those whom `act` returned are shut out.
      const overview = describeOverview(asking, wanted);
      center.shutOut(shutOut);
      return overview;
    },
    'GET /security/recovery/reviews': ({ person }, request) => {
      requireReviewer(person);
      return pageOf('reviews', center.reviews.map(describeReview), request);
    },
    'POST /security/recovery/review/challenge': (asking, request) => {
      const fields = fieldsOf(request);
      return proofs.challenge(asking, fields.walletAddressId, readDecision(asking, fields));
    },
    'POST /security/recovery/review': async (asking, request) => {
      const fields = fieldsOf(request);
      const decision = readDecision(asking, fields);
      await proofs.check(asking, fields, decision);
      // The position is looked up anew, since the list may have changed during the `await`. A
      // review that is gone ends in a 404; without that check, an index of -1 would make `splice`
      // remove the last entry.
      center.reviews.splice(indexOfReview(decision.requestId), 1);
      return { reviewed: true, requestId: decision.requestId };
    },
  };

  function recordOf(person: Person, id: string) {
    // The id comes from the path as text, so the record's id is turned into text for the
    // comparison.
    const record = center.accountOf(person).records.find((each) => String(each.id) === id);
    if (!record) throw new ApiRefusal(404, ApiCode.missing, 'No such event');
    return record;
  }

  function requireAllowed({ person, session }: Asking, wanted: SecurityRequest): void {
    const account = center.accountOf(person);
    // The order decides which refusal is seen: a repeated id, then the version, then the rules of
    // the center. A request made for version 7 when the account is at 8 gets a 409 even if the
    // action itself is allowed.
    if (account.accepted.has(wanted.requestId)) throw conflict('This was done before');
    if (wanted.version !== account.version) throw conflict('The account has changed');
    const refusal = center.refusalOf(wanted.action, account, session);
    if (refusal) throw new ApiRefusal(403, ApiCode.permission, refusal.reason);
  }

  function requireReviewer(person: Person): void {
    if (!center.reviewers.has(person)) {
      throw new ApiRefusal(403, ApiCode.permission, 'Not a reviewer');
    }
  }

  function indexOfReview(requestId: string): number {
    const index = center.reviews.findIndex((each) => each.requestId === requestId);
    if (index < 0) throw new ApiRefusal(404, ApiCode.missing, 'No such recovery');
    return index;
  }

  function readDecision({ person }: Asking, fields: Fields) {
    // Comes first, so that somebody who is no reviewer gets the 403 without learning whether a
    // recovery exists.
    requireReviewer(person);
    const requestId = textIn(fields, 'requestId', 96);
    const review = center.reviews[indexOfReview(requestId)];
    const targetSocialAccountId = wholeIn(fields, 'targetSocialAccountId', 1, MOST);
    // The request and the account must name the same case, so a reviewer can't decide about one
    // person while naming another.
    if (!review || socialAccountIdOf(review.person) !== targetSocialAccountId) {
      throw invalidRequest('Another account asks for this');
    }
    // Both review routes build their object here, which keeps the challenged and the checked one
    // alike. `version` is that of the reviewer's account and not of the target's, so a change to
    // the reviewer's account between the two calls makes the objects differ.
    return {
      action: 'review_recovery',
      reviewerSocialAccountId: socialAccountIdOf(person),
      version: center.accountOf(person).version,
      targetSocialAccountId,
      requestId,
      approve: flagIn(fields, 'approve'),
      reason: textIn(fields, 'reason', 160),
      evidenceRef: textIn(fields, 'evidenceRef', 160),
    };
  }

  const withAsker = (route: SecurityRoute): Routes[string] => {
    return (person, request, ...parts) => {
      const session = sessions.identify(request);
      // Runs before every route, so the account has met the current session by the time it is
      // described or acted on.
      center.accountOf(person).meet(session);
      // The first `evm` wallet counts; without one, `address` stays undefined.
      const wallet = identities.walletsOf(person).find(({ namespace }) => namespace === 'evm');
      const address = wallet?.address.toLowerCase();
      // Depends on nothing but the path under which the call came in.
      const hasMoney = request.path.startsWith('/wallet-app/v1/');
      return route({ center, person, session, address, hasMoney }, request, ...parts);
    };
  };
  return Object.fromEntries(
    Object.entries(routes).map(([name, route]) => [name, withAsker(route)]),
  );
}

/** Nothing but what an action has may stand beside it. */
function readAction(fields: Fields, ownKeys: readonly string[]): SecurityRequest {
  // Known fields are split off, and what is left in `others` must be among `ownKeys`. A
  // `signature` thus passes for a signed action but not for its challenge, where only
  // `walletAddressId` is allowed.
  const { action, requestId, version, reason, evidenceRef, recoveryRequestId, ...rest } = fields;
  const { targetDeviceId, targetSessionId, ...others } = rest;
  if (Object.keys(others).some((key) => !ownKeys.includes(key))) {
    throw invalidRequest('Unknown fields');
  }
  // Optional fields that weren't sent are left out instead of being set to undefined, because
  // `signedFor` takes over every key it finds here.
  return {
    requestId: textIn({ requestId }, 'requestId', 96),
    action: choiceIn({ action }, 'action', SECURITY_ACTIONS),
    version: wholeIn({ version }, 'version', 1, MOST),
    ...(targetDeviceId !== undefined && {
      targetDeviceId: wholeIn({ targetDeviceId }, 'targetDeviceId', 1, MOST),
    }),
    ...(targetSessionId !== undefined && {
      targetSessionId: wholeIn({ targetSessionId }, 'targetSessionId', 1, MOST),
    }),
    ...(reason !== undefined && { reason: noteIn({ reason }, 'reason', 160) }),
    ...(evidenceRef !== undefined && { evidenceRef: noteIn({ evidenceRef }, 'evidenceRef', 160) }),
    ...(recoveryRequestId !== undefined && {
      recoveryRequestId: noteIn({ recoveryRequestId }, 'recoveryRequestId', 96),
    }),
  };
}

/** What a signature names; texts without content are left out. */
function signedFor({ person }: Asking, wanted: SecurityRequest): object {
  // An empty `reason` and a missing one give the same object. Only empty text is dropped; numbers
  // stay.
  const given = Object.entries(wanted).filter(([, value]) => value !== '');
  return {
    socialAccountId: socialAccountIdOf(person),
    ...Object.fromEntries(given),
    network: NETWORK,
  };
}

function pageOf(name: string, items: readonly unknown[], { query }: StandinRequest) {
  // With 45 items and no limit, cursor 20 gives items 20 to 39 and `nextCursor` "40"; cursor 40
  // gives the last five and an empty text, which marks the end.
  const start = Number(query.get('cursor') ?? 0);
  const end = start + Number(query.get('limit') ?? 20);
  return { [name]: items.slice(start, end), nextCursor: end < items.length ? String(end) : '' };
}

/**
 * Returns the refusal without throwing it; that is left to the caller.
 */
function conflict(message: string): ApiRefusal {
  return new ApiRefusal(409, ApiCode.refused, message);
}
