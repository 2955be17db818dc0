import { isImPublicQrUid } from '../model/imQrCode';
import { type ImRecord, isFilledText, toRecord } from './answers';
import { listImProfiles } from './profiles';
import type { ImRequestScope } from './requestIdentity';
import { IM_ROOT } from './requestPath';
import { scopedImRequest } from './scopedImRequest';

const TIMEOUT_MS = 15_000;

/** The messaging id of the person whose code was scanned. `knownUserId` is the caller's guess, which may save the look-up. */
export async function resolveImQrUser(
  uid: string,
  scope: ImRequestScope,
  knownUserId?: string,
): Promise<string> {
  if (!isImPublicQrUid(uid)) throw new Error('Invalid QR identity');
  scope.requireCurrent();
  if (knownUserId && (await isKnownAs(knownUserId, uid, scope))) return knownUserId;

  const options = { searchParams: { uid }, timeout: TIMEOUT_MS };
  const found = toRecord(await scopedImRequest(scope, `${IM_ROOT}/social/qr-user`, options));
  if (!hasPublicId(found, uid) || !isFilledText(found.userId)) {
    throw new Error('Invalid QR identity response');
  }
  return found.userId;
}

async function isKnownAs(userId: string, uid: string, scope: ImRequestScope): Promise<boolean> {
  // The look-up tells more surely than a profile that can't be read.
  const profiles = await listImProfiles([userId], scope).catch(() => []);
  scope.requireCurrent();
  return profiles.some((profile) => profile.userId === userId && hasPublicId(profile, uid));
}

function hasPublicId({ socialUid, publicUid }: ImRecord, uid: string): boolean {
  return socialUid === uid || publicUid === uid;
}
