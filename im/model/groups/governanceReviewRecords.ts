import { GROUP_LIFECYCLE_ENABLED } from '@/config/messaging';
import type { ImGovernanceMutationInput } from './governanceRecords';

export const REVIEW_KINDS = ['official_change', 'lost_owner'] as const;
export const REVIEW_PROPOSALS = ['transfer_create', 'group_close'] as const;
export const REVIEW_STATUSES = [
  'awaiting_review',
  'awaiting_owner',
  'owner_refused',
  'security_paused',
  'approved',
  'rejected',
  'appealed',
  'applied',
  'cancelled',
] as const;
export const REVIEW_RESPONSES = ['available', 'refuse', 'account_stolen'] as const;

export type ImGovernanceReviewKind = (typeof REVIEW_KINDS)[number];
export type ImGovernanceReviewResponse = (typeof REVIEW_RESPONSES)[number];
export type ImGovernanceReviewAction =
  'create' | 'owner_respond' | 'approve' | 'reject' | 'appeal' | 'cancel';

export interface ImGovernanceReviewCapabilities {
  readonly canRequestLostOwner: boolean;
  readonly canRequestOfficialChange: boolean;
  readonly canRespond: boolean;
  readonly canReview: boolean;
  readonly canReject: boolean;
  readonly canAppeal: boolean;
  readonly canApply: boolean;
  readonly canCancel: boolean;
  readonly restrictionReasons: readonly string[];
}

/** The change that a case is about; it is signed anew when it is applied. */
export type ImGovernanceReviewProposal = Required<Omit<ImGovernanceMutationInput, 'proof'>>;

/** A change of a group that somebody else has to decide. Times are ISO 8601. */
export interface ImGovernanceReviewCase {
  readonly caseId: string;
  readonly groupId: string;
  readonly version: number;
  readonly kind: ImGovernanceReviewKind;
  readonly action: (typeof REVIEW_PROPOSALS)[number];
  readonly status: (typeof REVIEW_STATUSES)[number];
  readonly requesterAccountId: number;
  /** 0 for a group of the platform. */
  readonly ownerAccountId: number;
  readonly targetAccountId?: number;
  readonly reviewerAccountId?: number;
  readonly requestId: string;
  readonly reason: string;
  readonly createdAt: string;
  readonly updatedAt: string;
  readonly ownerRespondedAt?: string;
  readonly responseDeadline?: string;
  readonly ownerResponse?: ImGovernanceReviewResponse;
  /** Of the change that came of it. */
  readonly appliedOperationId?: string;
  readonly capabilities: ImGovernanceReviewCapabilities;
  readonly proposal: ImGovernanceReviewProposal;
}

export interface ImGovernanceReviewPage {
  readonly items: readonly ImGovernanceReviewCase[];
  readonly capabilities: ImGovernanceReviewCapabilities;
  readonly serverNow: string;
}

export interface ImGovernanceReviewRequest {
  readonly kind: ImGovernanceReviewKind;
  readonly action: ImGovernanceReviewCase['action'];
  readonly evidenceRef: string;
  readonly mutation: ImGovernanceReviewProposal;
}

export interface ImGovernanceReviewDecision
  extends Pick<ImGovernanceMutationInput, 'requestId' | 'expectedVersion' | 'proof'> {
  readonly action: Exclude<ImGovernanceReviewAction, 'create'>;
  /** The owner's answer. */
  readonly response?: ImGovernanceReviewResponse;
  readonly reason: string;
  readonly evidenceRef: string;
}

/** Whether this build offers it. An owner can always answer, and a case can always be ended. */
export function groupLifecycleReviewActionEnabled(action: ImGovernanceReviewAction): boolean {
  return (
    GROUP_LIFECYCLE_ENABLED ||
    action === 'owner_respond' ||
    action === 'reject' ||
    action === 'cancel'
  );
}
