/*
 * Serves the review of group proposals and the enrolment of the devices that sign. A POST to a
 * group opens a case from a proposal, and later POSTs to that case go through `decide`, which
 * checks the caller and moves it on. The device routes work on the device of the caller's session.
 * Both sets form one table, wrapped by `whileOffered`.
 */
import { isRecord } from '../../http';
import { invalidRequest } from '../../wallet-core/envelope';
import type { Sessions } from '../../wallet-core/sessions';
import { choiceIn, type Fields, fieldsOf, noteIn, textIn, wholeIn } from '../fields';
import { describeReview } from '../governance/describeReview';
import type { GovernanceDevices } from '../governance/GovernanceDevices';
import { type GovernanceProofs, hashParameters } from '../governance/GovernanceProofs';
import type { GovernanceReviews, ReviewCase } from '../governance/GovernanceReviews';
import type { GroupGovernance } from '../governance/GroupGovernance';
import { refuseGovernance } from '../governance/refuseGovernance';
import type { Groups } from '../groups/Groups';
import type { Person } from '../people/People';
import { whileOffered } from './governanceRoutes';
import type { Routes } from './route';

type ReviewParts = {
  groups: Groups;
  governance: GroupGovernance;
  reviews: GovernanceReviews;
  proofs: GovernanceProofs;
  devices: GovernanceDevices;
  sessions: Sessions;
};

const ACTIONS = ['owner_respond', 'approve', 'reject', 'appeal', 'cancel'] as const;
const RESPONSES = ['available', 'refuse', 'account_stolen'] as const;
/**
 * Names the flag from `reviews.rightsIn` that each action needs; a new action needs an entry here
 * to pass the check in `decide`.
 */
const RIGHTS = {
  owner_respond: 'canRespond',
  approve: 'canReview',
  reject: 'canReject',
  appeal: 'canAppeal',
  cancel: 'canCancel',
} as const;
/**
 * `owner_respond` has no status here because `decide` returns before the lookup for it.
 */
const STATUSES = {
  approve: 'approved',
  reject: 'rejected',
  appeal: 'appealed',
  cancel: 'cancelled',
} as const;

/** What others judge before it happens, and the phones that may sign for it. */
export function createGovernanceReviewRoutes(parts: ReviewParts): Routes {
  const { groups, governance, reviews, proofs, devices, sessions } = parts;

  // The order matters: proof, repetition, right, version, and only then the change. A throw on the
  // way leaves the status and reviewer as they were.
  async function decide(person: Person, review: ReviewCase, fields: Fields): Promise<void> {
    const action = choiceIn(fields, 'action', ACTIONS);
    const requestId = textIn(fields, 'requestId', 64);
    if (action === 'approve') {
      // These two values come after the spread and replace whatever was sent: the target is
      // emptied and the evidence takes the place of the confirmation. The signing side must hash
      // the same form.
      const signed = { ...fields, targetUserId: '', confirmation: fields.evidenceRef };
      const parametersHash = hashParameters(review.caseId, 'review_approve', signed);
      const subject = { objectId: review.caseId, action: 'review_approve', parametersHash };
      await proofs.check(person, subject, fields.proof);
    }
    // Stands before the right and version checks, since the first run may have changed both: a
    // repeated approval still names the old version and would otherwise be refused. It still has
    // to pass the proof check above.
    if (reviews.isRepeated(requestId)) return;
    if (!reviews.rightsIn(review.group, person, review)[RIGHTS[action]]) {
      refuseGovernance('NOT_ALLOWED');
    }
    if (fields.expectedVersion !== review.version) refuseGovernance('VERSION_CHANGED');
    if (action === 'owner_respond') {
      reviews.respond(review, choiceIn(fields, 'response', RESPONSES));
      return;
    }
    // Just a verdict records who gave it; an appeal or a cancellation leaves the reviewer as it
    // was.
    if (action === 'approve' || action === 'reject') review.reviewer = person;
    reviews.move(review, STATUSES[action]);
  }

  const routes: Routes = {
    'GET /groups/*/governance/reviews': (person, _request, groupId = '') => {
      const group = groups.get(groupId);
      const items = reviews.listOf(group, person);
      return {
        items: items.map((review) => describeReview(reviews, review, person)),
        capabilities: reviews.rightsIn(group, person),
        serverNow: new Date(governance.now()).toISOString(),
      };
    },
    'POST /groups/*/governance/reviews': (person, request, groupId = '') => {
      // Separates the proposal from the fields about the case, so `kind` and `action` below are
      // read from the outer request and the rest from `mutation`.
      const { mutation, evidenceRef, ...fields } = fieldsOf(request);
      textIn({ evidenceRef }, 'evidenceRef', 240);
      // Ensures an object before the fields inside it are read.
      if (!isRecord(mutation)) throw invalidRequest('mutation is missing');
      const review = reviews.open(person, groups.get(groupId), {
        kind: choiceIn(fields, 'kind', ['lost_owner', 'official_change']),
        action: choiceIn(fields, 'action', ['transfer_create', 'group_close']),
        proposal: {
          requestId: textIn(mutation, 'requestId', 64),
          expectedVersion: wholeIn(mutation, 'expectedVersion', 1, Number.MAX_SAFE_INTEGER),
          targetUserId: noteIn(mutation, 'targetUserId', 64),
          reason: textIn(mutation, 'reason', 200),
          confirmation: noteIn(mutation, 'confirmation', 128),
        },
      });
      return describeReview(reviews, review, person);
    },
    'POST /governance/reviews/*': async (person, request, caseId = '') => {
      const review = reviews.get(caseId);
      await decide(person, review, fieldsOf(request));
      // Read from the case after `decide`, so a repeated request also gets its present state.
      return describeReview(reviews, review, person);
    },
    'GET /governance/security/device': (person, request) =>
      devices.describe(person, sessions.identify(request).deviceId),
    'POST /governance/security/device/challenge': (person, request) => {
      // The device comes from the session and not from the body, so a request cannot name another
      // one.
      const { deviceId } = sessions.identify(request);
      return devices.challenge(person, deviceId, textIn(fieldsOf(request), 'signingAddress', 42));
    },
    'POST /governance/security/device/verify': async (person, request) => {
      const { deviceId } = sessions.identify(request);
      // Awaited so that the description below is made after the enrolment; a proof that throws
      // ends the request here.
      await devices.enrol(person, deviceId, fieldsOf(request).proof);
      return devices.describe(person, deviceId);
    },
  };
  return whileOffered(routes, governance);
}
