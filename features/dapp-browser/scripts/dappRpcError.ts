import { isRecord } from '@/api/isRecord';

/** What a page gets in place of a result. */
export interface DappRpcError {
  code: number;
  message: string;
  /** The backend's name for the request that failed. */
  requestId?: string;
  /** Why the mining service let nobody in: told to the page for reports, field by field. */
  marudoMiningFailure?: Readonly<Record<string, string>>;
  data?: unknown;
}

export const INTERNAL_ERROR = -32603;

const REQUEST_ID = /^[\w-]{1,128}$/;
const VERSION = /^[\w.+-]{1,80}$/;
const NUMERIC_ID = /^[1-9]\d{0,19}$/;

/** The fields of a mining failure that a page may read, and what each may hold. */
const FAILURE_FIELDS: Readonly<Record<string, RegExp>> = {
  stage: /^(challenge|session|clock|device|sign|authorize|response)$/,
  reason:
    /^(api_denied|local_terminal|unavailable|invalid_challenge|scope_changed|clock_unavailable|invalid_response)$/,
  appVersion: VERSION,
  appBuild: VERSION,
  runtimeVersion: VERSION,
  updateId: VERSION,
  nativeAccountId: NUMERIC_ID,
  nativeDeviceId: NUMERIC_ID,
  nativeSessionId: NUMERIC_ID,
  terminalReason:
    /^(session_revoked|device_disabled|account_disabled|session_unavailable|unknown)$/,
  proofDiagnosticId: /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/,
};
/** Told only of a session that ended on this device. */
const LOCAL_FAILURE_FIELDS: Readonly<Record<string, RegExp>> = {
  ...FAILURE_FIELDS,
  originalServerRequestId: REQUEST_ID,
  terminalAt: /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/,
};

/** Whatever was thrown, as a record that holds nothing that a page must not see. */
export function normalizeJsonRpcError(thrown: unknown): DappRpcError {
  if (!thrown) return { code: INTERNAL_ERROR, message: 'Internal error' };
  if (typeof thrown !== 'object') return { code: INTERNAL_ERROR, message: String(thrown) };
  const { code, message, requestId, marudoMiningFailure, data } = thrown as Record<string, unknown>;
  const failure = readMiningFailure(marudoMiningFailure);
  return {
    code: typeof code === 'number' ? code : INTERNAL_ERROR,
    message: typeof message === 'string' && message ? message : 'Internal error',
    ...(typeof requestId === 'string' && REQUEST_ID.test(requestId) && { requestId }),
    ...(failure && { marudoMiningFailure: failure }),
    ...(data !== undefined && { data }),
  };
}

function readMiningFailure(value: unknown): DappRpcError['marudoMiningFailure'] {
  if (!isRecord(value)) return undefined;
  const fields = value.reason === 'local_terminal' ? LOCAL_FAILURE_FIELDS : FAILURE_FIELDS;
  const failure: Record<string, string> = {};
  for (const [name, form] of Object.entries(fields)) {
    const text = value[name];
    if (typeof text !== 'string' || !form.test(text)) continue;
    if (name !== 'terminalAt' || !Number.isNaN(Date.parse(text))) failure[name] = text;
  }
  return failure.stage && failure.reason ? failure : undefined;
}
