import { type ImRequestOptions, imRequest } from './imRequest';
import type { ImRequestScope } from './requestIdentity';

/** A call that its caller's scope can stop at any time; what comes too late is dropped. */
export async function scopedImRequest(
  scope: ImRequestScope | undefined,
  path: string,
  options: ImRequestOptions = {},
): Promise<unknown> {
  scope?.requireCurrent();
  const data = await imRequest(path, {
    ...options,
    signal: scope?.signal,
    beforeSend: () => scope?.requireCurrent(),
  });
  scope?.requireCurrent();
  return data;
}

/** The same question without an error for an answer. */
export function isImSocialScopeCurrent(scope?: ImRequestScope): boolean {
  try {
    scope?.requireCurrent();
    return true;
  } catch {
    return false;
  }
}
