import { refreshSessionAfterAuthError } from '@/api/wallet-core/authorizedRequest';
import { ensureSession } from '@/api/wallet-core/session';
import { getAppApiBaseUrl } from '@/config/environment';
import { requireImLiveEnabled, requireImMediaEnabled } from '@/im/requests/featureSwitches';
import type { PrivateCallHeartbeat } from '@/im/requests/privateCalls';
import { captureImRequestIdentity } from '@/im/requests/requestIdentity';
import { IM_ROOT } from '@/im/requests/requestPath';
import type { NativeImSessionCapture } from '@/im/session/sessionCapture';
import type { RtcBackgroundHeartbeat } from '@/platform/rtc-background/types';

/** What is kept alive: a call, one's own room, or one's place in the room of another. */
export type HeartbeatRequest =
  | { readonly kind: 'call'; readonly body: PrivateCallHeartbeat }
  | {
      readonly kind: 'live';
      readonly purpose?: 'access';
      readonly body: { readonly roomId: string };
    };

/** The service's codes by which a call or room is lost. */
const INVALID_CODES = [40001, 40004, 40005, 50001];

/** One background session belongs to one call or room of one user; null where one of them is missing. */
export function getNativeRtcBackgroundSessionId(
  kind: 'call' | 'live',
  session: NativeImSessionCapture | null | undefined,
  id: string | null | undefined,
): string | null {
  if (!session?.userId || !id) return null;
  return [kind, session.generation, session.userId, id].join(':');
}

/** The request that the native side repeats by itself. A refused token is replaced by a new one. */
export async function prepareImRtcBackgroundHeartbeat(
  request: HeartbeatRequest,
  staleToken?: string,
): Promise<RtcBackgroundHeartbeat> {
  if (request.kind === 'call') requireImMediaEnabled();
  else requireImLiveEnabled();
  const target = targetOf(request);
  const identity = captureImRequestIdentity(target.path);
  const baseUrl = getAppApiBaseUrl();
  identity.requireCurrent();
  const token = await (staleToken ? refreshSessionAfterAuthError(staleToken) : ensureSession());
  identity.requireCurrent();
  if (getAppApiBaseUrl() !== baseUrl) throw new Error('NATIVE_IM_IDENTITY_STALE');
  const { path, ...rest } = target;
  return {
    ...rest,
    url: `${baseUrl.replace(/\/+$/, '')}/${path}`,
    headers: {
      Authorization: `Bearer ${token}`,
      'Content-Type': 'application/json',
      ...(identity.uid && { 'X-Zant-Social-Uid': identity.uid }),
    },
    invalidCodes: INVALID_CODES,
  };
}

type Target = Pick<RtcBackgroundHeartbeat, 'method' | 'body' | 'intervalMs'> & { path: string };

function targetOf(request: HeartbeatRequest): Target {
  if (request.kind === 'call') {
    const path = `${IM_ROOT}/private-calls/heartbeat`;
    return { path, method: 'POST', body: { ...request.body }, intervalMs: 45_000 };
  }
  const { roomId } = request.body;
  if (request.purpose !== 'access') {
    const path = `${IM_ROOT}/live-rooms/heartbeat`;
    return { path, method: 'POST', body: { roomId }, intervalMs: 20_000 };
  }
  if (!roomId.trim()) throw new Error('Invalid live background access scope');
  const path = `${IM_ROOT}/live-rooms/access?roomId=${encodeURIComponent(roomId)}`;
  return { path, method: 'GET', body: {}, intervalMs: 10_000 };
}
