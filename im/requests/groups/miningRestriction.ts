/*
 * Reads whether a member's mining is frozen in a group, and freezes it for a stated reason. Both
 * calls use the same path and the same check, so each resolves with the restriction of the very
 * member and group asked about, or rejects.
 */
import { isRecord } from '@/api/isRecord';
import { imRequest } from '../imRequest';
import { groupPath } from './groupPath';

/** Whether a member may mine. */
export interface MarudoMiningRestriction {
  readonly groupId: string;
  readonly userId: string;
  readonly miningFrozen: boolean;
  /**
   * Never true together with `miningFrozen`: an answer claiming both is refused.
   */
  readonly canFreeze: boolean;
  readonly reason: string;
  /** Null for a member who was never restricted. */
  readonly updatedAt: string | null;
}

const PATH = 'marudo-mining-restrictions';
const MAX_REASON = 500;

export async function readMarudoMiningRestriction(
  groupId: string,
  userId: string,
  signal: AbortSignal,
): Promise<MarudoMiningRestriction> {
  requireIdentity(groupId, userId);
  const answer = await imRequest(groupPath(groupId, PATH), { searchParams: { userId }, signal });
  return validate(answer, groupId, userId);
}

export async function freezeMarudoMining(
  groupId: string,
  userId: string,
  reason: string,
  signal: AbortSignal,
): Promise<MarudoMiningRestriction> {
  const trimmed = reason.trim();
  // Spreading counts code points, so an emoji that `length` counts as two units takes one of the
  // 500 places. Spaces at the ends don't count, as the reason is trimmed first.
  if (trimmed === '' || [...trimmed].length > MAX_REASON) {
    throw new Error('Invalid mining freeze reason');
  }
  requireIdentity(groupId, userId);
  const json = { userId, reason: trimmed };
  const answer = await imRequest(groupPath(groupId, PATH), { method: 'POST', json, signal });
  return validate(answer, groupId, userId);
}

function requireIdentity(groupId: string, userId: string): void {
  if (!groupId || !userId) throw new Error('Missing mining restriction identity');
}

function validate(answer: unknown, groupId: string, userId: string): MarudoMiningRestriction {
  // The guard doesn't check the two ids, so they are compared here before the answer is returned
  // as typed.
  if (!isRestriction(answer) || answer.groupId !== groupId || answer.userId !== userId) {
    throw new Error('Invalid mining restriction response');
  }
  return answer;
}

function isRestriction(value: unknown): value is MarudoMiningRestriction {
  if (!isRecord(value)) return false;
  const { miningFrozen, canFreeze, reason, updatedAt } = value;
  return (
    typeof miningFrozen === 'boolean' &&
    typeof canFreeze === 'boolean' &&
    !(miningFrozen && canFreeze) &&
    typeof reason === 'string' &&
    (updatedAt === null || typeof updatedAt === 'string')
  );
}
