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
