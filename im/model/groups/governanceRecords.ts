import { GROUP_LIFECYCLE_ENABLED } from '@/config/messaging';

/** A change in a group's life that takes its time, such as a handover. Times are ISO 8601. */
export interface ImGovernanceOperation {
  readonly operationId: string;
  readonly groupId: string;
  readonly version: number;
  /** Kinds and statuses may be newer than this app. */
  readonly kind: string;
  readonly status: string;
  readonly objectType: string;
  readonly objectId: string;
  readonly reason: string;
  readonly initiatorAccountId: number;
  readonly ownerAccountId: number;
  readonly requestId: string;
  readonly createdAt: string;
  readonly updatedAt: string;
  readonly effectiveAt?: string;
  /** When an invitation lapses. */
  readonly expiresAt?: string;
  readonly recoverableUntil?: string;
  readonly purgeAt?: string;
  /** Who is to own the group. */
  readonly targetUserId?: string;
}

export interface ImGroupGovernanceCapabilities {
  readonly canTransfer: boolean;
  readonly canClose: boolean;
  readonly canRestore: boolean;
  readonly canCancel: boolean;
  readonly canAccept: boolean;
  readonly canRejoin: boolean;
  readonly canInteract: boolean;
  readonly canExpand: boolean;
  readonly canReauthorizeProviderFinalization: boolean;
  readonly restrictionReasons: readonly string[];
}

export interface ImGovernanceEvent {
  readonly groupId: string;
  readonly eventId: string;
  readonly kind: string;
  readonly createdAt: string;
  readonly actorAccountId?: number;
  readonly operationId?: string;
}

/** Where a group stands in its life, and what the user may do about it. */
export interface ImGroupGovernanceState {
  readonly groupId: string;
  readonly serverNow: string;
  readonly version: number;
  readonly lifecycle: string;
  readonly groupName: string;
  /** The short number by which people find it. */
  readonly groupNo: string;
  readonly securityFrozen: boolean;
  readonly providerSyncStatus?: 'ready' | 'pending' | 'review_required';
  readonly protectedUntil?: string;
  readonly closedAt?: string;
  readonly recoverableUntil?: string;
  readonly purgeAt?: string;
  readonly capabilities: ImGroupGovernanceCapabilities;
  readonly events: readonly ImGovernanceEvent[];
  readonly operation?: ImGovernanceOperation;
}

/** Whether this phone may sign what concerns a group's life. */
export interface ImGovernanceDeviceAuthorization {
  readonly state:
    | 'verification_required'
    | 'waiting'
    | 'trusted'
    | 'original_device_required'
    | 'security_frozen'
    | 'unavailable';
  readonly canVerify: boolean;
  readonly reasonCode: string;
  readonly serverNow: string;
  readonly recoveryPath: string;
  readonly eligibleAt?: string;
  /** Of the wallet that has to sign. */
  readonly signingAddress?: string;
}

/** Somebody who may get the group. */
export interface ImGovernanceCandidate {
  readonly userId: string;
  readonly displayName: string;
  readonly eligible: boolean;
  /** Since when they are an administrator. */
  readonly appointedAt?: string;
  readonly publicUid?: string;
  /** Why they aren't eligible. */
  readonly reasonCode?: string;
}

/** Lists end with a next cursor that is 0 or empty. */
export interface ImGovernanceCandidatesPage {
  readonly serverNow: string;
  readonly items: readonly ImGovernanceCandidate[];
  readonly nextCursor: number;
}

/** What closing the group would do, and when. */
export interface ImGroupClosurePreview {
  readonly groupId: string;
  readonly serverNow: string;
  readonly version: number;
  readonly effectiveAt: string;
  readonly recoverableUntil: string;
  readonly purgeAt: string;
  readonly groupName: string;
  readonly groupNo: string;
  readonly memberCount: number;
  readonly channelCount: number;
}

export interface ImClosedGroupsPage {
  readonly serverNow: string;
  readonly items: readonly ImGroupGovernanceState[];
  readonly nextCursor: number;
}

export interface ImGovernanceNotification {
  readonly eventId: string;
  readonly createdAt: string;
  /** Absent while unread. */
  readonly readAt?: string;
  readonly event: {
    readonly eventId: string;
    readonly groupId: string;
    readonly objectId: string;
    readonly objectType: 'group' | 'channel' | 'review';
    readonly kind: string;
    readonly operationId: string;
    readonly createdAt: string;
  };
  readonly groupName?: string;
  readonly groupNo?: string;
}

export interface ImGovernanceNotificationsPage {
  readonly serverNow: string;
  readonly items: readonly ImGovernanceNotification[];
  readonly nextCursor: string;
}

/** That the user's wallet has agreed to one change. */
export interface ImGovernanceProof {
  readonly challengeId: string;
  readonly signature: string;
}

export interface ImGovernanceMutationInput {
  /** The same id again means the same change. */
  readonly requestId: string;
  /** Of the group's state, or of the operation that is answered or cancelled. */
  readonly expectedVersion: number;
  readonly targetUserId?: string;
  readonly reason?: string;
  /** The group's number, as the user typed it. */
  readonly confirmation?: string;
  readonly proof?: ImGovernanceProof;
}

export type ImGovernanceMutationAction =
  | 'transfer_create'
  | 'transfer_accept'
  | 'group_close'
  | 'group_restore'
  | 'rejoin'
  | 'cancel'
  | 'reject'
  | 'provider_finalization_reauthorize';

/** Whether this build offers the action. What has begun can be ended and undone in every build. */
export function groupLifecycleActionEnabled(
  action: ImGovernanceMutationAction,
  operationKind?: string,
): boolean {
  switch (action) {
    case 'cancel':
    case 'reject':
    case 'group_restore':
    case 'rejoin':
      return true;
    case 'provider_finalization_reauthorize':
      return operationKind === 'group_restore' || GROUP_LIFECYCLE_ENABLED;
    case 'transfer_create':
    case 'transfer_accept':
    case 'group_close':
      return GROUP_LIFECYCLE_ENABLED;
  }
}
