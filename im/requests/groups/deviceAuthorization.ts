/*
 * Tells whether this phone may sign governance changes, and enrols it. Enrolment takes three steps
 * in a fixed order: a challenge is fetched for the wallet's address, the wallet signs it, and the
 * proof is sent to be verified. If that last request fails without a clear refusal, the state is
 * read back, because the phone may be enrolled all the same. Every device state that is returned
 * has passed `requireDevice`.
 */
import { AppBusinessError } from '@/api/http/errors';
import { isEvmAddress, isOneOf } from '../../model/fieldChecks';
import type { ImGovernanceDeviceAuthorization } from '../../model/groups/governanceRecords';
import { hasShape, isFlag, isOptional, isText, type RecordShape } from '../../model/recordShape';
import { toRecord } from '../answers';
import type { ImRequestOptions } from '../imRequest';
import type { ImRequestScope } from '../requestIdentity';
import { IM_ROOT } from '../requestPath';
import { scopedImRequest } from '../scopedImRequest';
import { isDefiniteRefusal } from './isDefiniteRefusal';
import {
  type ImGovernanceSigningContext,
  invalidGovernanceChallenge,
  signGovernanceChallenge,
} from './signGovernanceChallenge';

const TIMEOUT_MS = 15_000;
const STATES = [
  'verification_required',
  'waiting',
  'trusted',
  'original_device_required',
  'security_frozen',
  'unavailable',
] as const;
const RECOVERY_PATH = '/config/security-account';
/**
 * Accepts "social_12" but not "social_0" or "social_012".
 */
const ACCOUNT = /^social_[1-9]\d*$/;
/**
 * Looks only at the date, the "T" and the closing "Z"; `isUtcTime` adds the test that the whole
 * can be parsed.
 */
const UTC_TIME = /^\d{4}-\d{2}-\d{2}T.*Z$/;

const DEVICE: RecordShape<ImGovernanceDeviceAuthorization> = {
  state: (state) => isOneOf(state, STATES),
  canVerify: isFlag,
  reasonCode: isText,
  serverNow: isUtcTime,
  // An answer that names any other path is rejected as a whole.
  recoveryPath: (path) => path === RECOVERY_PATH,
  eligibleAt: isOptional(isUtcTime),
  signingAddress: isOptional(isEvmAddress),
};

export async function getImGovernanceDeviceAuthorization({
  requireCurrent,
}: Pick<ImRequestScope, 'requireCurrent'>): Promise<ImGovernanceDeviceAuthorization> {
  return requireDevice(await call('', { requireCurrent }));
}

/** Enrols this phone, with a signature of the wallet that the service has named. */
export async function verifyImGovernanceDeviceAuthorization(
  context: ImGovernanceSigningContext,
): Promise<ImGovernanceDeviceAuthorization> {
  const { requireCurrent, expectedAddress } = context;
  const scope = { requireCurrent };
  const json = { signingAddress: expectedAddress.toLowerCase() };
  const challenge = await call('/challenge', scope, { method: 'POST', json });
  const { objectId, serverNow, expiresAt } = toRecord(challenge);
  // The caller doesn't know the account's id beforehand, so it is taken from the challenge, and
  // only its form can be checked.
  const isOfAccount = isText(objectId) && ACCOUNT.test(objectId);
  if (!isOfAccount || !isUtcTime(serverNow) || !isUtcTime(expiresAt)) {
    throw invalidGovernanceChallenge();
  }
  const expected = { objectId, action: 'governance_enroll', namesAddress: true };
  const proof = await signGovernanceChallenge(challenge, expected, context);
  try {
    return requireDevice(await call('/verify', scope, { method: 'POST', json: { proof } }));
  } catch (error) {
    // Comes first, so that if it throws, its error wins and the state isn't read back.
    requireCurrent();
    // A clear no is passed on as it is. Only a failure that leaves the outcome open goes on to the
    // read-back.
    if (isAnswerOfService(error) || isDefiniteRefusal(error)) throw error;
    return readBack(scope, error);
  }
}

/** The phone may have been enrolled although the answer was lost. */
async function readBack(
  scope: ImRequestScope,
  failure: unknown,
): Promise<ImGovernanceDeviceAuthorization> {
  // Starts as the first failure; if the read-back fails too, both are kept as the cause.
  let cause = failure;
  try {
    const device = await getImGovernanceDeviceAuthorization(scope);
    // Any other state doesn't prove that the enrolment took place, so it ends in the error below.
    if (device.state === 'waiting' || device.state === 'trusted') return device;
  } catch (error) {
    scope.requireCurrent();
    cause = [failure, error];
  }
  throw new Error('IM_GOVERNANCE_DEVICE_VERIFICATION_RESULT_UNKNOWN', { cause });
}

/** A gateway's error page has the answer's status for a code, and leaves open what happened. */
function isAnswerOfService(error: unknown): boolean {
  // A 403 with code 40001 is the service speaking; a 403 with code 403 isn't.
  return error instanceof AppBusinessError && error.code !== error.httpContext.httpStatus;
}

function requireDevice(answer: unknown): ImGovernanceDeviceAuthorization {
  // A phone that can be verified must also be in the state that asks for it and come with the
  // address to sign with.
  const isValid =
    hasShape(answer, DEVICE) &&
    (!answer.canVerify ||
      (answer.state === 'verification_required' && answer.signingAddress !== undefined));
  if (!isValid) throw new Error('IM_GOVERNANCE_DEVICE_STATUS_INVALID');
  return answer;
}

function isUtcTime(value: unknown): value is string {
  return isText(value) && UTC_TIME.test(value) && Number.isFinite(Date.parse(value));
}

function call(path: string, scope: ImRequestScope, options?: ImRequestOptions): Promise<unknown> {
  const address = `${IM_ROOT}/governance/security/device${path}`;
  // The timeout stands after the spread, so options can't change it.
  return scopedImRequest(scope, address, { ...options, timeout: TIMEOUT_MS });
}
