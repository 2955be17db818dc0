/*
 * Builds the table of governance endpoints, in which a path name leads to a function of the person
 * and the request. A changing request is read into fields, passes a signature proof where one is
 * asked for, and then runs inside governance.once under its request id. Changes of a group come
 * from groupRoute and answers to a plan from operationRoute; both reply with the operation as
 * describeOperation shows it. Reads of a single group or operation pass groupFor, while closed
 * groups and notices are listed by person. The finished table goes through whileOffered, which
 * puts one switch in front of it.
 */
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import { type Fields, fieldsOf, noteIn, textIn, wholeIn } from '../fields';
import {
  describeClosure,
  describeLife,
  describeOperation,
  listCandidates,
} from '../governance/describeGovernance';
import type { GovernanceNotices } from '../governance/GovernanceNotices';
import { type GovernanceProofs, hashIn, hashParameters } from '../governance/GovernanceProofs';
import type { GovernanceReviews } from '../governance/GovernanceReviews';
import type { GroupGovernance, Wish } from '../governance/GroupGovernance';
import type { Operation } from '../governance/GroupLife';
import type { Group } from '../groups/Group';
import type { Groups } from '../groups/Groups';
import type { People, Person } from '../people/People';
import type { Topics } from '../topics/Topics';
import { pageOf } from './pageOf';
import type { Route, Routes } from './route';

type GovernanceParts = {
  people: People;
  groups: Groups;
  governance: GroupGovernance;
  proofs: GovernanceProofs;
  reviews: GovernanceReviews;
  notices: GovernanceNotices;
  topics: Topics;
};

/**
 * The upper bound for versions, because above 2^53 - 1 a number can no longer tell neighbouring
 * integers apart.
 */
const MOST = Number.MAX_SAFE_INTEGER;

/** Handing groups over, closing them and bringing them back. */
export function createGovernanceRoutes(parts: GovernanceParts): Routes {
  const { people, groups, governance, proofs, reviews, notices, topics } = parts;

  // Someone in group.missing gets the group without being a member, which is how such a person can
  // reach rejoin. For other people requireMember decides. Routes that call this and drop the
  // result do so for the check alone.
  const groupFor = (person: Person, groupId: string): Group => {
    const group = groups.get(groupId);
    if (!group.missing.has(person)) group.requireMember(person.userId);
    return group;
  };
  // Reads the part that governance requests have in common. Without a targetUserId the target key
  // is left out altogether instead of being set to undefined, and no person is looked up.
  const wishIn = (fields: Fields): Wish => {
    const targetUserId = noteIn(fields, 'targetUserId');
    return {
      requestId: textIn(fields, 'requestId', 64),
      expectedVersion: wholeIn(fields, 'expectedVersion', 1, MOST),
      reason: noteIn(fields, 'reason', 200),
      confirmation: noteIn(fields, 'confirmation', 128),
      ...(targetUserId && { target: people.get(targetUserId) }),
    };
  };

  /** A change of a whole group; an approved review stands in for the right to it. */
  const groupRoute =
    (action: string, act: (person: Person, group: Group, wish: Wish) => Operation): Route =>
    async (person, request, groupId = '') => {
      const fields = fieldsOf(request);
      const group = groupFor(person, groupId);
      const wish = wishIn(fields);
      // Rejoining is the one group change here that goes without a signature. For the others the
      // subject ties the proof to this group, this action and a hash of the fields, so a proof has
      // to be made for exactly this request. The check stands before governance.once, so a
      // repeated request must pass it too.
      if (action !== 'rejoin') {
        const parametersHash = hashParameters(group.id, action, fields);
        await proofs.check(person, { objectId: group.id, action, parametersHash }, fields.proof);
      }
      // The review is looked up by group and request id together, so the requester has to send the
      // change under the id that the review knows.
      const review = reviews.findApproved(group, wish.requestId);
      // For the requester of an approved review the action comes from the review, not from the
      // route. Anyone else, and a request without a review, takes the route's own act with its
      // usual rules.
      const operation = governance.once(wish.requestId, () =>
        review?.requester === person
          ? governance.carryOut(review.action, person, wish, group)
          : act(person, group, wish),
      );
      // This comes after the change, so a refusal thrown inside governance.once leaves the review
      // unfinished and the requester can try again.
      if (review) reviews.finish(review, operation);
      return describeOperation(operation);
    };

  /** An answer to a plan. */
  const operationRoute =
    (
      act: (person: Person, operation: Operation, version: number) => void,
      signedAction = '',
    ): Route =>
    async (person, request, operationId = '') => {
      const fields = fieldsOf(request);
      // Only two values are used, but wishIn reads the whole wish, so the limits on reason and
      // confirmation and the lookup of a target hold for answers as well.
      const { requestId, expectedVersion } = wishIn(fields);
      // An empty signedAction means that no proof is asked for. Accepting passes one; rejecting
      // and cancelling do not.
      if (signedAction) {
        const parametersHash = hashParameters(operationId, signedAction, fields);
        const subject = { objectId: operationId, action: signedAction, parametersHash };
        await proofs.check(person, subject, fields.proof);
      }
      // The operation is looked up inside the callback, and act returns nothing, so the callback
      // itself has to hand back the operation for governance.once to pass on.
      const operation = governance.once(requestId, () => {
        const found = governance.findOperation(operationId);
        act(person, found, expectedVersion);
        return found;
      });
      return describeOperation(operation, requestId);
    };

  // The challenge and the later check must arrive at the same subject, so both get it here. The
  // hash takes in only the operation id and the version: with operation op-7 at version 3 both
  // calls hash requestId op-7 and expectedVersion 3, whatever else their bodies hold, such as the
  // signing address or the proof.
  const finalization = (group: Group, fields: Fields) => {
    const operationId = textIn(fields, 'operationId', 128);
    const expectedVersion = wholeIn(fields, 'expectedVersion', 1, MOST);
    const parametersHash = hashParameters(group.id, 'finalize_reauth', {
      requestId: operationId,
      expectedVersion,
    });
    const subject = { objectId: group.id, action: 'finalize_reauth', parametersHash };
    return { operationId, expectedVersion, subject };
  };

  const routes: Routes = {
    'GET /groups/governance/closed': (person, request) => {
      const closed = governance.closedGroupsOf(person);
      const { items, next } = pageOf(closed, request);
      const serverNow = new Date(governance.now()).toISOString();
      // Only the lives on the requested page are described, since pageOf has cut the list before
      // this step.
      const states = items.map((life) => describeLife(governance, life, person));
      return { serverNow, items: states, nextCursor: next };
    },
    'GET /groups/*/governance': (person, _request, groupId = '') => {
      const life = governance.lifeOf(groupFor(person, groupId));
      return describeLife(governance, life, person);
    },
    'GET /groups/*/ownership-candidates': (person, request, groupId = '') => {
      const group = groupFor(person, groupId);
      const sought = (request.query.get('q') ?? '').toLowerCase();
      const { items, next } = pageOf(listCandidates(group, sought, governance.now()), request);
      return { serverNow: new Date(governance.now()).toISOString(), items, nextCursor: next };
    },
    'GET /groups/*/closure-preview': (person, _request, groupId = '') => {
      const group = groupFor(person, groupId);
      // The count is one higher than the number of listed topics, so a group with three topics is
      // previewed with 4.
      return describeClosure(governance, group, topics.listOf(group).length + 1);
    },
    'GET /governance-operations/*': (person, _request, operationId = '') => {
      const operation = governance.findOperation(operationId);
      // The operation has to be found first because it names the group. The returned group is not
      // needed; the call refuses people who have no business with it.
      groupFor(person, operation.group.id);
      return describeOperation(operation);
    },
    'GET /governance-operations/by-request/*': (person, _request, requestId = '') => {
      const operation = governance.findRequest(requestId);
      groupFor(person, operation.group.id);
      return describeOperation(operation, requestId);
    },
    'POST /groups/*/ownership-transfers': groupRoute('transfer_create', (person, group, wish) =>
      governance.offer(person, group, wish),
    ),
    'POST /groups/*/closures': groupRoute('group_close', (person, group, wish) =>
      governance.planClosure(person, group, wish),
    ),
    'POST /groups/*/restore': groupRoute('group_restore', (person, group, wish) =>
      governance.restore(person, group, wish),
    ),
    'POST /groups/*/rejoin': groupRoute('rejoin', (person, group, wish) =>
      governance.rejoin(person, group, wish),
    ),
    'POST /governance-operations/*/accept': operationRoute(
      (person, operation, version) => governance.accept(person, operation, version),
      'transfer_accept',
    ),
    'POST /governance-operations/*/reject': operationRoute((person, operation, version) =>
      governance.reject(person, operation, version),
    ),
    'POST /governance-operations/*/cancel': operationRoute((person, operation, version) =>
      governance.cancel(person, operation, version),
    ),
    'POST /groups/*/governance/provider-finalization/reauthorize/challenge': (
      person,
      request,
      groupId = '',
    ) => {
      const fields = fieldsOf(request);
      const { subject } = finalization(groupFor(person, groupId), fields);
      return proofs.challenge(person, subject, textIn(fields, 'signingAddress', 42));
    },
    'POST /groups/*/governance/provider-finalization/reauthorize': async (
      person,
      request,
      groupId = '',
    ) => {
      const fields = fieldsOf(request);
      const asked = finalization(groupFor(person, groupId), fields);
      await proofs.check(person, asked.subject, fields.proof);
      // This id belongs to the reauthorize call itself and keys governance.once. It is not the
      // requestId inside the signed hash, which holds the operation id.
      const requestId = textIn(fields, 'requestId', 64);
      const operation = governance.once(requestId, () => {
        const found = governance.findOperation(asked.operationId);
        governance.signAgain(person, found, asked.expectedVersion);
        return found;
      });
      return describeOperation(operation, requestId);
    },
    'POST /governance/security/challenges': (person, request) => {
      const fields = fieldsOf(request);
      // Here the hash comes from the caller instead of being worked out. For the proof to fit
      // later, the three values must equal the subject that the changing route builds: the group
      // id for a change such as group_close, but the operation id for transfer_accept.
      const subject = {
        objectId: textIn(fields, 'objectId', 128),
        action: textIn(fields, 'action', 64),
        parametersHash: hashIn(fields),
      };
      return proofs.challenge(person, subject, textIn(fields, 'signingAddress', 42));
    },
    'GET /governance-notifications': (person, request) => {
      const { items, next } = pageOf(notices.listOf(person), request);
      const serverNow = new Date(governance.now()).toISOString();
      // Unlike the other lists, this one gives its cursor as a string: a next of 20 becomes "20",
      // and a falsy next becomes an empty string.
      return { serverNow, items, nextCursor: next ? String(next) : '' };
    },
    'POST /governance-notifications/*/read': (person, _request, eventId = '') => {
      // One reading of the clock serves both the stored mark and the reply, so the two times
      // agree.
      const serverNow = new Date(governance.now()).toISOString();
      notices.read(person, eventId, serverNow);
      return { eventId, serverNow };
    },
  };
  return whileOffered(routes, governance);
}

/** An older service doesn't know these paths. */
export function whileOffered(routes: Routes, governance: GroupGovernance): Routes {
  // The switch is read on each call, not when the table is built, so turning it on or off takes
  // effect without new routes. The refusal is thrown at once, even where the route behind it is
  // async, so a caller must expect a plain throw as well as a rejected promise.
  const guard =
    (route: Route): Route =>
    (...asked) => {
      if (!governance.isOffered) throw new ApiRefusal(404, ApiCode.missing, 'No such path');
      return route(...asked);
    };
  return Object.fromEntries(Object.entries(routes).map(([name, route]) => [name, guard(route)]));
}
