/**
 * Makes masked copies of headers and data for the log and leaves the originals untouched. Headers
 * are matched by their whole name, data fields by a normalised key, and the walk through nested
 * data is bounded in depth.
 */
const HIDDEN = '***';
const MAX_DEPTH = 8;

const SENSITIVE_HEADERS = new Set([
  'authorization',
  'satoken',
  'cookie',
  'set-cookie',
  'x-api-key',
  'x-auth-token',
  'x-zant-device-signature',
]);

const SENSITIVE_KEYS = new Set([
  'accountid',
  'address',
  'authorization',
  'cookie',
  'fromaddress',
  'owneraddress',
  'recipientaddress',
  'senderaddress',
  'setcookie',
  'toaddress',
  'walletaddress',
]);

/**
 * These parts count anywhere in a key, but token only at its end: refreshToken is masked,
 * tokenSymbol stays readable.
 */
const SENSITIVE_KEY_PART =
  /apikey|mnemonic|password|phrase|privatekey|secret|seed|signature|token$/;

function isSensitiveDataKey(key: string): boolean {
  // from_address, from-address and fromAddress all become "fromaddress", so the lists need one
  // spelling.
  const name = key.replace(/[-_]/g, '').toLowerCase();
  return SENSITIVE_KEYS.has(name) || SENSITIVE_KEY_PART.test(name);
}

export type HeaderSource = Headers | Readonly<Record<string, string>>;

export function redactHeaders(headers: HeaderSource): Record<string, string> {
  const entries = headers instanceof Headers ? [...headers.entries()] : Object.entries(headers);
  return Object.fromEntries(
    entries.map(([name, value]) => [
      name,
      SENSITIVE_HEADERS.has(name.toLowerCase()) ? HIDDEN : value,
    ]),
  );
}

/** A copy of the data that is fit for a log: nobody's keys, tokens or addresses. */
export function redactSensitiveData(
  value: unknown,
  depth = 0,
  met: Set<object> = new Set(),
): unknown {
  if (typeof value !== 'object' || value === null) return value;
  if (depth > MAX_DEPTH) return '[max-depth]';
  if (met.has(value)) return '[circular]';
  // The whole walk shares this set, so each object is written out once; a later mention shows as
  // [circular].
  met.add(value);
  if (Array.isArray(value)) return value.map((item) => redactSensitiveData(item, depth + 1, met));
  return Object.fromEntries(
    Object.entries(value).map(([key, field]) => [
      key,
      isSensitiveDataKey(key) ? HIDDEN : redactSensitiveData(field, depth + 1, met),
    ]),
  );
}
