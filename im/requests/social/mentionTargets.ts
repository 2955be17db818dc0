/*
 * Turns the list of people whom the user follows into mention targets; whoever can't be parsed is
 * left out silently, so the result may be shorter.
 */
import { type ImMentionTarget, parseImMentionTarget } from '@/im/model/social/mentionTarget';
import { listImSocialFollowing } from '../relationships';
import type { ImRequestScope } from '../requestIdentity';

/** Whom the user may mention: everybody whom he follows. */
export async function listImMentionTargets(
  scope?: ImRequestScope,
): Promise<readonly ImMentionTarget[]> {
  const people = await listImSocialFollowing(scope);
  return people.flatMap((person) => parseImMentionTarget(person) ?? []);
}
