/*
 * Turns unknown answers of the service into typed governance records, or throws
 * GOV_INVALID_RESPONSE. The tables hold one check per field, and `requireRecord` applies them.
 * After that come the rules that a table can't express: everything must belong to the group asked
 * for, and an optional field of the wrong type is blanked instead of sinking the record. A state
 * runs its nested operation through `requireOperation`, so both obey the same rules. The page
 * checks reuse the helpers from here.
 */
import { isOneOf } from '../../model/fieldChecks';
import type {
  ImGovernanceEvent,
  ImGovernanceOperation,
  ImGroupGovernanceCapabilities,
  ImGroupGovernanceState,
} from '../../model/groups/governanceRecords';
import {
  hasShape,
  isAnything,
  isBetween,
  isFlag,
  isListOf,
  isOptional,
  isText,
  type RecordShape,
} from '../../model/recordShape';
import { isFilledText } from '../answers';

const PROVIDER_STATUSES = ['ready', 'pending', 'review_required'] as const;
/**
 * Anchored at the start only; `isTime` leaves the rest to Date.parse. No zone is demanded, so
 * 2026-01-01T00:00:00 passes.
 */
const DATE_TIME = /^\d{4}-\d{2}-\d{2}T/;

const OPERATION: RecordShape<Omit<ImGovernanceOperation, 'targetUserId'>> = {
  operationId: isFilledText,
  groupId: isText,
  version: isBetween(1),
  kind: isText,
  status: isText,
  objectType: isText,
  objectId: isText,
  reason: isText,
  initiatorAccountId: Number.isSafeInteger,
  ownerAccountId: Number.isSafeInteger,
  requestId: isText,
  createdAt: isTime,
  updatedAt: isTime,
  effectiveAt: isOptional(isTime),
  expiresAt: isOptional(isTime),
  recoverableUntil: isOptional(isTime),
  purgeAt: isOptional(isTime),
};

const CAPABILITIES: RecordShape<ImGroupGovernanceCapabilities> = {
  canTransfer: isFlag,
  canClose: isFlag,
  canRestore: isFlag,
  canCancel: isFlag,
  canAccept: isFlag,
  canRejoin: isFlag,
  canInteract: isFlag,
  canExpand: isFlag,
  canReauthorizeProviderFinalization: isFlag,
  restrictionReasons: isListOf(isText),
};

/**
 * The two fields left out may be odd without harm; `cleanEvent` sees to them.
 */
const EVENT: RecordShape<Omit<ImGovernanceEvent, 'actorAccountId' | 'operationId'>> = {
  groupId: isText,
  eventId: isText,
  kind: isText,
  createdAt: isTime,
};

const STATE: RecordShape<Omit<ImGroupGovernanceState, 'operation'>> = {
  groupId: isText,
  serverNow: isTime,
  version: isBetween(1),
  lifecycle: isText,
  groupName: isText,
  groupNo: isText,
  securityFrozen: isFlag,
  providerSyncStatus: isOptional((status) => isOneOf(status, PROVIDER_STATUSES)),
  protectedUntil: isOptional(isTime),
  closedAt: isOptional(isTime),
  recoverableUntil: isOptional(isTime),
  purgeAt: isOptional(isTime),
  capabilities: (value) => hasShape(value, CAPABILITIES),
  events: isListOf((value) => hasShape(value, EVENT)),
};

export function requireOperation(answer: unknown, groupId: string): ImGovernanceOperation {
  // A target of any type gets through the shape, and the last line blanks it if it isn't a text.
  const operation = requireRecord<ImGovernanceOperation>(answer, {
    ...OPERATION,
    targetUserId: isAnything,
  });
  if (operation.groupId !== groupId) throw invalidGovernanceResponse();
  return withTextOnly(operation, 'targetUserId');
}

/** Nothing of it may tell of another group. */
export function requireState(answer: unknown, groupId: string): ImGroupGovernanceState {
  // The operation is let through unchecked here because `requireOperation` checks it in full
  // below, its group included.
  const state = requireRecord<ImGroupGovernanceState>(answer, { ...STATE, operation: isAnything });
  const isOfGroup = [state, ...state.events].every((record) => record.groupId === groupId);
  if (!isOfGroup) throw invalidGovernanceResponse();
  const events = state.events.map(cleanEvent);
  // Only undefined means that nothing is planned. A null goes on to `requireOperation` like any
  // other value.
  if (state.operation === undefined) return { ...state, events };
  return { ...state, events, operation: requireOperation(state.operation, groupId) };
}

function cleanEvent(event: ImGovernanceEvent): ImGovernanceEvent {
  // An actor that is no safe integer is blanked on a copy, and the event itself is kept.
  const hasActor = Number.isSafeInteger(event.actorAccountId);
  return withTextOnly(hasActor ? event : { ...event, actorAccountId: undefined }, 'operationId');
}

/**
 * Hands back the very object it was given, not a copy, so callers spread it before they change a
 * field.
 */
export function requireRecord<T extends object>(answer: unknown, shape: RecordShape<T>): T {
  if (!hasShape(answer, shape)) throw invalidGovernanceResponse();
  return answer;
}

/** A field that the service needn't give; anything but a text counts as none. */
export function withTextOnly<T extends object>(record: T, ...names: readonly (keyof T)[]): T {
  // With `reasonCode: 7` the name is broken and the copy holds `reasonCode: undefined`; the key
  // stays. A record with nothing broken is returned as it is.
  const broken = names.filter((name) => record[name] !== undefined && !isText(record[name]));
  if (broken.length === 0) return record;
  return { ...record, ...Object.fromEntries(broken.map((name) => [name, undefined])) };
}

export function invalidGovernanceResponse(): Error {
  return new Error('GOV_INVALID_RESPONSE');
}

/** Reviews and devices have stricter rules of their own. */
export function isTime(value: unknown): value is string {
  return isText(value) && DATE_TIME.test(value) && Number.isFinite(Date.parse(value));
}
