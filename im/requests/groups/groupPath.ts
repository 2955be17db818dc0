import type { ImRequestOptions } from '../imRequest';
import type { ImRequestScope } from '../requestIdentity';
import { IM_ROOT } from '../requestPath';
import { scopedImRequest } from '../scopedImRequest';

const TIMEOUT_MS = 15_000;

/** Each part is an id or a name, and stays one segment whatever it holds. */
export function groupPath(groupId: string, ...parts: readonly string[]): string {
  return [`${IM_ROOT}/groups`, ...[groupId, ...parts].map(encodeURIComponent)].join('/');
}

/** Asks one group's record by its name. */
export async function groupRequest(
  groupId: string,
  name: string,
  scope: ImRequestScope,
  options: ImRequestOptions = {},
): Promise<unknown> {
  if (groupId.trim() === '') throw new Error('Group identity is required');
  return scopedImRequest(scope, groupPath(groupId, name), { ...options, timeout: TIMEOUT_MS });
}
