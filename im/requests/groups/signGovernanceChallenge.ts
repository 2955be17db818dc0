import type { OwnershipSigningRequest } from '@/wallet/signing/signWalletOwnershipChallenge';
import type { ImGovernanceProof } from '../../model/groups/governanceRecords';
import { hasShape, isText, type RecordShape } from '../../model/recordShape';
import { isDateText } from '../answers';
import { signImIdentityChallenge } from '../identityProof';

/** Which wallet account signs, how its key is unlocked, and whether that is still wanted. */
export type ImGovernanceSigningContext = Omit<
  OwnershipSigningRequest,
  'message' | 'allowTronSocialProof'
>;

interface ExpectedChallenge {
  readonly objectId: string;
  readonly action: string;
  /** Left out where the service computes it. */
  readonly parametersHash?: string;
  /** Whether the text names the wallet, too. */
  readonly namesAddress?: boolean;
}

interface ImGovernanceChallenge extends Required<Omit<ExpectedChallenge, 'namesAddress'>> {
  readonly challengeId: string;
  readonly address: string;
  readonly serverNow: string;
  readonly expiresAt: string;
  /** The text to sign. */
  readonly message: string;
}

const MAX_LIFETIME_MS = 300_000;
const HASH = /^[0-9a-f]{64}$/;
const HEAD = 'Zanthorel IM governance authorization\nDomain: zanthorel.im.governance.v1\n';

const CHALLENGE: RecordShape<ImGovernanceChallenge> = {
  challengeId: isGovernanceHash,
  objectId: isText,
  action: isText,
  parametersHash: isGovernanceHash,
  address: isText,
  serverNow: isDateText,
  expiresAt: isDateText,
  message: isText,
};

/** Signs what the service asks to have signed, when that is exactly what was wanted. */
export async function signGovernanceChallenge(
  challenge: unknown,
  expected: ExpectedChallenge,
  context: ImGovernanceSigningContext,
): Promise<ImGovernanceProof> {
  const isExpected =
    hasShape(challenge, CHALLENGE) &&
    isAsked(challenge, expected, context) &&
    isShortLived(challenge) &&
    isTextOf(challenge, expected.namesAddress === true);
  if (!isExpected) throw invalidGovernanceChallenge();
  const { challengeId, message } = challenge;
  const signature = await signImIdentityChallenge({ ...context, message });
  context.requireCurrent();
  return { challengeId, signature };
}

export function isGovernanceHash(value: unknown): value is string {
  return isText(value) && HASH.test(value);
}

export function invalidGovernanceChallenge(): Error {
  return new Error('IM_GOVERNANCE_VERIFICATION_INVALID');
}

function isAsked(
  challenge: ImGovernanceChallenge,
  { objectId, action, parametersHash = challenge.parametersHash }: ExpectedChallenge,
  { expectedAddress }: ImGovernanceSigningContext,
): boolean {
  return (
    challenge.objectId === objectId &&
    challenge.action === action &&
    challenge.parametersHash === parametersHash &&
    challenge.address.toLowerCase() === expectedAddress.toLowerCase()
  );
}

/** By the service's own clock. */
function isShortLived({ serverNow, expiresAt }: ImGovernanceChallenge): boolean {
  const lifetime = Date.parse(expiresAt) - Date.parse(serverNow);
  return lifetime > 0 && lifetime <= MAX_LIFETIME_MS;
}

/** Whether the text names what the wallet agrees to, and nothing that it could be taken for elsewhere. */
function isTextOf(challenge: ImGovernanceChallenge, namesAddress: boolean): boolean {
  const { challengeId, objectId, action, parametersHash, address, message } = challenge;
  const lines = [
    `Object: ${objectId}`,
    `Action: ${action}`,
    `Parameters SHA256: ${parametersHash}`,
    ...(namesAddress ? [`Address: ${address}`] : []),
  ];
  return (
    message.startsWith(HEAD) &&
    message.includes(`\n${lines.join('\n')}\n`) &&
    message.endsWith(`\nChallenge: ${challengeId}`)
  );
}
