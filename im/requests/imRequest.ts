import { appRequest } from '@/api/http/appRequest';
import { AppBusinessError } from '@/api/http/errors';
import type { OutgoingRequest } from '@/api/http/httpClient';
import { ensureWalletCoreDeviceProofContext } from '@/api/wallet-core/authorizedRequest';
import { attachDeviceRequestProof, type DeviceProofContext } from '@/api/wallet-core/deviceProof';
import { isRealtimeLabAuth } from '@/api/wallet-core/realtimeAuth';
import { sendDated } from '@/api/wallet-core/sendDated';
import { ensureSession } from '@/api/wallet-core/session';
import {
  getWalletCoreSessionScope,
  type WalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { recordWalletCoreTerminalError } from '@/api/wallet-core/terminalSession';
import { getAppApiBaseUrl } from '@/config/environment';
import { appInfo } from '@/platform/app-info/appInfo';
import { captureImRequestIdentity } from './requestIdentity';
import { isImMultipartUpload, requiresImDeviceProof, resolveImRequestPath } from './requestPath';
import { ImRequestRecovery, withImRequestTimeout } from './requestRecovery';
import { recordNativeImUpgradeError } from './upgradeGate';
import { withReadableNames } from './withReadableNames';

export interface ImRequestOptions {
  /** GET where left out. */
  method?: string;
  /** Sent as JSON. */
  json?: unknown;
  body?: FormData;
  searchParams?: Readonly<Record<string, string | number>>;
  headers?: Readonly<Record<string, string>>;
  /** In milliseconds. */
  timeout?: number;
  signal?: AbortSignal;
  /** Runs right before the request leaves, and stops it by throwing. */
  beforeSend?: () => void;
}

/** Wallet sessions never share their cool-downs. */
const recoveries = new WeakMap<WalletCoreSessionScope, ImRequestRecovery>();

/**
 * Sends one messaging request, under "wallet-app/v1/im", and gives the data of its answer. The call
 * belongs to the user, the environment and the session of its start: it fails when one of them changes.
 */
export async function imRequest(path: string, options: ImRequestOptions = {}): Promise<unknown> {
  if (isRealtimeLabAuth()) throw new Error('REALTIME_LAB_WALLET_UNAVAILABLE');
  const { method = 'GET' } = options;
  const baseUrl = getAppApiBaseUrl();
  const resolvedPath = resolveImRequestPath(path);
  const { pathname } = resolveTarget(resolvedPath, baseUrl);
  const identity = captureImRequestIdentity(pathname);
  identity.requireCurrent();

  const recovery = currentRecovery();
  const coolDownKey = `${identity.uid ?? ''}:${pathname}`;
  recovery.requireAvailable(coolDownKey);

  const isProofRequired = requiresImDeviceProof(pathname, method);
  const deviceProof = await ensureWalletCoreDeviceProofContext(isProofRequired);
  const token = await ensureSession();
  const requireCurrent = () => {
    identity.requireCurrent();
    if (getAppApiBaseUrl() !== baseUrl) throw new Error('NATIVE_IM_IDENTITY_STALE');
    deviceProof?.requireCurrent();
  };
  requireCurrent();

  const session = getWalletCoreSessionScope();
  const prepare = async (request: OutgoingRequest) => {
    requireCurrent();
    options.beforeSend?.();
    request.headers.set('X-App-Platform', 'android');
    request.headers.set('X-App-Version', appInfo.nativeVersion ?? '');
    request.headers.set('Authorization', `Bearer ${token}`);
    if (identity.uid) request.headers.set('X-Zant-Social-Uid', identity.uid);
    await prove(request, deviceProof, isProofRequired);
    requireCurrent();
  };
  try {
    return await withImRequestTimeout(options.timeout, options.signal, async (signal) => {
      const data = await appRequest(resolvedPath, {
        method,
        json: options.json,
        body: options.body,
        searchParams: options.searchParams,
        headers: options.headers,
        baseUrl,
        redirect: 'error',
        timeoutMs: null,
        signal,
        dispatch: (request, send) => sendDated(() => prepare(request), send),
      });
      requireCurrent();
      return withReadableNames(data);
    });
  } catch (error) {
    identity.requireCurrent();
    recovery.rejected(coolDownKey, error);
    if (!recordNativeImUpgradeError(error)) await recordTerminalError(error, session);
    throw error;
  }
}

/** Refuses a path that the address would not keep as it is, as with dots that lead out of its family. */
function resolveTarget(resolvedPath: string, baseUrl: string): URL {
  const target = new URL(resolvedPath, `${baseUrl.replace(/\/+$/, '')}/`);
  if (target.hash !== '' || target.pathname !== `/${resolvedPath.split('?', 1)[0]}`) {
    throw new Error('NATIVE_IM_REQUEST_PATH_INVALID');
  }
  return target;
}

function currentRecovery(): ImRequestRecovery {
  const scope = getWalletCoreSessionScope();
  const recovery = recoveries.get(scope) ?? new ImRequestRecovery();
  recoveries.set(scope, recovery);
  return recovery;
}

/** Files go without a proof, to the few paths that take them. */
async function prove(
  { body, ...request }: OutgoingRequest,
  deviceProof: DeviceProofContext | undefined,
  isProofRequired: boolean,
): Promise<void> {
  if (body instanceof FormData) {
    const isAllowed = isImMultipartUpload(new URL(request.url).pathname, request.method);
    if (isProofRequired && !isAllowed) throw new Error('WALLET_DEVICE_PROOF_SESSION_REQUIRED');
  } else if (deviceProof) {
    await attachDeviceRequestProof({ ...request, body }, deviceProof);
  }
}

/** A refusal that comes late says nothing about the session that followed. */
async function recordTerminalError(error: unknown, session: WalletCoreSessionScope): Promise<void> {
  if (!(error instanceof AppBusinessError) || session !== getWalletCoreSessionScope()) return;
  const { code, message, httpContext } = error;
  await recordWalletCoreTerminalError({ code, message, requestId: httpContext.requestId });
}
