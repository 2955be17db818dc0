import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { getAppApiBaseUrl } from '@/config/environment';
import { httpFetch } from '@/platform/http/http';
import { logApiRequest } from '../log/apiLog';
import { attachDeviceRequestProof, type DeviceProofContext } from './deviceProof';
import { isRealtimeLabAuth } from './realtimeAuth';
import { type BinaryReader, readWalletCoreResponse } from './response';
import { sendDated, sendTimed } from './sendDated';

const DEADLINE_MS = 15_000;

export interface WalletCoreRequestOptions {
  /** GET where left out. */
  method?: string;
  /** Sent as JSON. */
  body?: unknown;
  accessToken?: string;
  acceptLanguage?: string;
  nativeClientVersion?: { platform: string; appVersion: string; appBuild: string };
  /** The API root, where it must not follow a change of environment. */
  baseUrl?: string;
  /** Keeps both bodies out of the log. */
  privateBody?: boolean;
  deviceProof?: DeviceProofContext;
  /** Throws when the caller's scope has gone stale; a late answer is then dropped. */
  requireCurrent?: () => void;
  /** Called right before the request leaves. */
  onDispatch?: () => void;
  signal?: AbortSignal;
}

/** Sends one JSON request and gives the data of its answer, which the caller must parse. */
export function walletCoreRequest(
  path: string,
  options: WalletCoreRequestOptions = {},
): Promise<unknown> {
  return requestWalletCore(path, options);
}

/** Fetches content that is not JSON; the reader must have consumed it when it returns. */
export async function walletCoreBinaryRequest<T>(
  path: string,
  options: Omit<WalletCoreRequestOptions, 'body' | 'deviceProof' | 'privateBody' | 'signal'>,
  reader: BinaryReader<T>,
  signal?: AbortSignal,
): Promise<T> {
  return (await requestWalletCore(path, { ...options, privateBody: true, signal }, reader)) as T;
}

async function requestWalletCore<T>(
  path: string,
  options: WalletCoreRequestOptions,
  reader?: BinaryReader<T>,
): Promise<unknown> {
  const { method = 'GET', privateBody = false, deviceProof } = options;
  const requireCurrent = () => options.requireCurrent?.();
  requireCurrent();
  if (isRealtimeLabAuth()) throw new Error('REALTIME_LAB_WALLET_UNAVAILABLE');

  const url = resolveBaseUrl(options.baseUrl) + path;
  const headers = buildHeaders(options);
  logApiRequest({
    client: 'walletCore',
    method,
    url,
    headers,
    body: privateBody ? undefined : options.body,
  });

  const release = new AbortController();
  const signals = [AbortSignal.timeout(DEADLINE_MS), release.signal];
  if (options.signal) signals.push(options.signal);
  const body = options.body === undefined ? undefined : JSON.stringify(options.body);
  const prepare = async () => {
    if (deviceProof) await attachDeviceRequestProof({ method, url, headers, body }, deviceProof);
    requireCurrent();
    options.onDispatch?.();
  };
  const send = () =>
    httpFetch(url, {
      method,
      headers,
      body,
      redirect: 'error',
      credentials: 'omit',
      signal: AbortSignal.any(signals),
    });
  const dispatch = async () => {
    if (deviceProof) return sendDated(prepare, send);
    await prepare();
    return method === 'POST' ? sendTimed(send) : send();
  };
  try {
    const response = await dispatch();
    const context = { path, method, url, privateBody, requireCurrent };
    return await readWalletCoreResponse(response, context, reader);
  } finally {
    // Frees the connection of content that its reader left unread.
    if (reader) release.abort();
  }
}

/** The self-hosted backend answers on one origin: no other may get its tokens. */
function resolveBaseUrl(baseUrl: string | undefined): string {
  const current = getAppApiBaseUrl();
  if (baseUrl === undefined) return current;
  if (isProductionSelfHostedDeployment() && new URL(baseUrl).origin !== new URL(current).origin) {
    throw new Error('WALLET_API_ORIGIN_MISMATCH');
  }
  return baseUrl;
}

function buildHeaders(options: WalletCoreRequestOptions): Headers {
  const { nativeClientVersion, accessToken, acceptLanguage } = options;
  const headers = new Headers({ 'Content-Type': 'application/json' });
  if (nativeClientVersion) {
    headers.set('X-App-Platform', nativeClientVersion.platform);
    headers.set('X-App-Version', nativeClientVersion.appVersion);
    headers.set('X-App-Version-Code', nativeClientVersion.appBuild);
  }
  if (accessToken) headers.set('Authorization', `Bearer ${accessToken}`);
  if (acceptLanguage) headers.set('Accept-Language', acceptLanguage);
  return headers;
}
