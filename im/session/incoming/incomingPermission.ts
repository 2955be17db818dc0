import { getImCapabilitiesSnapshot, refreshImCapabilities } from '@/im/requests/capabilities';
import { loadNativeImPrivateAccess } from '../caches/privateCaches';

/**
 * Whether the person may write to the user without having been let in first; undefined while nobody can tell.
 * `scope` is that of `nativeImResourceScope`.
 */
export async function mayWriteDirectly(
  scope: string,
  userId: string,
): Promise<boolean | undefined> {
  if (getImCapabilitiesSnapshot().governanceVersion === null) await refreshImCapabilities();
  const { governanceVersion } = getImCapabilitiesSnapshot();
  if (governanceVersion === null) return undefined;
  if (governanceVersion === 0) return true;
  return (await loadNativeImPrivateAccess(scope, userId))?.canReceiveDirectly;
}
