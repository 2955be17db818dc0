import { isRecord } from '@/api/isRecord';
import { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { httpFetch } from '@/platform/http/http';

const READ_TIMEOUT_MS = 10_000;
/** Only a server on the developer's own machine may do without encryption. */
const ALLOWED_URL = /^(?:https:\/\/|http:\/\/(?:127\.0\.0\.1|localhost)(?:[:/]|$))/;

/** A reply with a status that is no success. */
export class PiHorizonError extends Error {
  constructor(readonly status: number) {
    super(`PI_HORIZON_HTTP_${status}`);
  }
}

export function getConfiguredPiHorizonUrl(network: Network): string {
  const url = NetworkConfigs[network].rpcUrl.replace(/\/+$/, '');
  if (!ALLOWED_URL.test(url)) throw new Error('PI_HORIZON_URL_INVALID');
  return url;
}

/** Part of what is signed, so that a payment is good on one network only. */
export function getPiNetworkPassphrase(network: Network): string {
  return network === Network.PI_TESTNET ? 'Pi Testnet' : 'Pi Network';
}

export async function horizonRequest(
  network: Network,
  path: string,
  init: RequestInit,
  timeoutMs: number,
): Promise<{ ok: boolean; status: number; text: string }> {
  const url = getConfiguredPiHorizonUrl(network) + path;
  const response = await httpFetch(url, { ...init, signal: AbortSignal.timeout(timeoutMs) });
  return { ok: response.ok, status: response.status, text: await response.text() };
}

export async function readHorizon(network: Network, path: string): Promise<unknown> {
  const headers = { Accept: 'application/json' };
  const { ok, status, text } = await horizonRequest(network, path, { headers }, READ_TIMEOUT_MS);
  if (!ok) throw new PiHorizonError(status);
  return JSON.parse(text);
}

export function horizonObject(value: unknown): Record<string, unknown> {
  if (!isRecord(value)) throw new Error('PI_HORIZON_INVALID_RESPONSE');
  return value;
}
