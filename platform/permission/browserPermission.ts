/*
 * Only the browser's "prompt" can still be asked; "granted" and "denied" pass through unchanged.
 */
import type { PermissionState } from './types';

export async function readBrowserPermission(name: PermissionName): Promise<PermissionState> {
  const { state } = await navigator.permissions.query({ name });
  return { status: state === 'prompt' ? 'undetermined' : state, canAskAgain: state === 'prompt' };
}
