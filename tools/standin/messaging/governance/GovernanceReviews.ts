/*
 * Keeps the cases in which a request about a group is judged by other people before it is carried
 * out. `open` files a case; `respond` and `finish` change its status through `move`, which raises
 * the case's version and tells those concerned. `findApproved` finds the case behind a change, and
 * `finish` ties it to the operation that came of it. Apart from `open`, the methods that change a
 * case don't look at `rightsIn`, so their callers have to. Cases live in memory, the newest first.
 */
import { randomUUID } from 'node:crypto';
import type { Group } from '../groups/Group';
import type { Person } from '../people/People';
import { ownerOf } from './describeGovernance';
import type { GovernanceNotices } from './GovernanceNotices';
import type { GroupGovernance } from './GroupGovernance';
import { DAY, type Operation } from './GroupLife';
import { refuseGovernance, refuseUnknown } from './refuseGovernance';

const TIME_TO_RESPOND = 3 * DAY;

export type Proposal = {
  requestId: string;
  expectedVersion: number;
  targetUserId: string;
  reason: string;
  confirmation: string;
};

/**
 * Requester and owner are fixed when the case is opened, so a later change of owner doesn't alter
 * who may respond. `version` starts at 1 and goes up by one with each `move`.
 */
export type ReviewCase = {
  readonly caseId: string;
  readonly group: Group;
  readonly kind: 'lost_owner' | 'official_change';
  readonly action: 'transfer_create' | 'group_close';
  readonly requester: Person;
  readonly owner: Person | undefined;
  readonly requestId: string;
  readonly proposal: Proposal;
  readonly createdAt: number;
  version: number;
  status: string;
  updatedAt: number;
  reviewer?: Person;
  respondedAt?: number;
  response?: string;
  operationId?: string;
};

/** Changes of a group that somebody else judges first. */
export class GovernanceReviews {
  readonly reviewers = new Set<Person>();
  private readonly cases: ReviewCase[] = [];
  private readonly decided = new Set<string>();

  constructor(
    private readonly governance: GroupGovernance,
    private readonly notices: GovernanceNotices,
  ) {}

  listOf(group: Group, person: Person): ReviewCase[] {
    const isReviewer = this.reviewers.has(person);
    return this.cases.filter(
      (each) =>
        each.group === group && (isReviewer || [each.requester, each.owner].includes(person)),
    );
  }

  get(caseId: string): ReviewCase {
    return this.cases.find((each) => each.caseId === caseId) ?? refuseUnknown();
  }

  /** The approved proposal that a change carries out. */
  findApproved(group: Group, requestId: unknown): ReviewCase | undefined {
    return this.cases.find(
      (each) =>
        each.group === group && each.proposal.requestId === requestId && each.status === 'approved',
    );
  }

  rightsIn(group: Group, person: Person, review?: ReviewCase) {
    const { takesPlans } = this.governance;
    const role = group.members.get(person.userId)?.role;
    const status = this.statusOf(review);
    // Without a review this is false, and so is each right below that depends on a case. Reviewers
    // can't judge a case they asked for themselves.
    const isOwn = review?.requester === person;
    const isJudged = this.reviewers.has(person) && !isOwn;
    const isOpen = status === 'awaiting_review' || status === 'appealed';
    return {
      canRequestLostOwner: takesPlans && role !== undefined && role !== 'owner',
      canRequestOfficialChange: takesPlans && group.terms.official && role === 'admin',
      canRespond: status === 'awaiting_owner' && review?.owner === person,
      canReview: takesPlans && isJudged && isOpen,
      canReject: isJudged && isOpen,
      canAppeal: takesPlans && isOwn && status === 'rejected',
      canApply: takesPlans && isOwn && status === 'approved',
      canCancel: isOwn && (isOpen || status === 'awaiting_owner'),
      restrictionReasons: takesPlans ? [] : ['GOV_FEATURE_DISABLED'],
    };
  }

  /** An owner who never answers has no say in the end. */
  statusOf(review: ReviewCase | undefined): string | undefined {
    // Lateness is worked out on reading and not stored, and no notice tells of it. A case opened
    // at time T keeps 'awaiting_owner', but from exactly T plus three days it counts as
    // 'awaiting_review': reviewers can judge it and the owner can no longer respond.
    const isLate =
      review?.status === 'awaiting_owner' && this.deadlineOf(review) <= this.governance.now();
    return isLate ? 'awaiting_review' : review?.status;
  }

  deadlineOf({ createdAt }: ReviewCase): number {
    return createdAt + TIME_TO_RESPOND;
  }

  open(
    requester: Person,
    group: Group,
    draft: Pick<ReviewCase, 'kind' | 'action' | 'proposal'>,
  ): ReviewCase {
    // A known request id gives back its case before rights are checked, whatever group or draft
    // comes with it, so a retry works even if the requester's role has changed since.
    const known = this.cases.find(
      ({ proposal }) => proposal.requestId === draft.proposal.requestId,
    );
    if (known) return known;
    const rights = this.rightsIn(group, requester);
    const isLost = draft.kind === 'lost_owner';
    if (!(isLost ? rights.canRequestLostOwner : rights.canRequestOfficialChange)) {
      refuseGovernance('NOT_ALLOWED');
    }
    const now = this.governance.now();
    const review: ReviewCase = {
      ...draft,
      caseId: `case_${randomUUID()}`,
      group,
      requester,
      owner: ownerOf(group),
      requestId: draft.proposal.requestId,
      createdAt: now,
      version: 1,
      status: isLost ? 'awaiting_owner' : 'awaiting_review',
      updatedAt: now,
    };
    this.cases.unshift(review);
    this.tell(review);
    return review;
  }

  respond(review: ReviewCase, response: string): void {
    // An answer that isn't in this map passes the case on to the reviewers.
    const statuses = new Map([
      ['available', 'rejected'],
      ['refuse', 'owner_refused'],
      ['account_stolen', 'security_paused'],
    ]);
    Object.assign(review, { response, respondedAt: this.governance.now() });
    this.move(review, statuses.get(response) ?? 'awaiting_review');
  }

  finish(review: ReviewCase, { operationId }: Operation): void {
    // Set before `move`, so the case already names its operation when the notices go out. Once it
    // is 'applied', `findApproved` no longer finds it.
    review.operationId = operationId;
    this.move(review, 'applied');
  }

  move(review: ReviewCase, status: string): void {
    Object.assign(review, {
      status,
      version: review.version + 1,
      updatedAt: this.governance.now(),
    });
    this.tell(review);
  }

  /** A decision that comes again changes nothing. */
  isRepeated(requestId: string): boolean {
    // Asking also records the id, so this may be called just once per decision: the first call
    // returns false, a second one with the same id true.
    const isKnown = this.decided.has(requestId);
    this.decided.add(requestId);
    return isKnown;
  }

  private tell({ caseId, group, requester, owner, status }: ReviewCase): void {
    // A Set, so that a reviewer who is also the requester or the owner gets one notice, not two.
    const people = new Set([requester, ...(owner ? [owner] : []), ...this.reviewers]);
    this.notices.send(people, group, {
      eventId: `event_${randomUUID()}`,
      groupId: group.id,
      objectType: 'review',
      objectId: caseId,
      kind: `review_${status}`,
      operationId: '',
      createdAt: new Date(this.governance.now()).toISOString(),
    });
  }
}
