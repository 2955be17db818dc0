/** What each event may tell, in this order. Everything else stays on the phone. */
const ALLOWED_PROPERTIES = {
  app_opened: ['source'],
  app_state_changed: ['state'],
  screen_viewed: ['screen'],
  notification_permission_changed: ['status'],
  push_registered: ['status'],
  notification_received: ['message_code', 'campaign_no'],
  notification_opened: ['message_code', 'campaign_no'],
  message_opened: ['message_code'],
  update_checked: ['result', 'update_type'],
  update_applied: [
    'update_type',
    'target_version',
    'target_build',
    'previous_version',
    'previous_build',
  ],
  device_environment: [
    'app_version',
    'app_build',
    'device_model',
    'brand',
    'manufacturer',
    'os_version',
    'android_api',
    'process_arch',
    'supported_abis',
    'supports_64_bit',
    'process_64_bit',
  ],
  system_environment: [
    'app_version',
    'app_build',
    'rom_name',
    'rom_version',
    'rom_version_source',
    'build_id',
    'build_display',
    'security_patch',
    'os_build',
    'is_physical_device',
    'total_memory_mb',
  ],
  webview_environment: [
    'app_version',
    'app_build',
    'webview_package',
    'webview_version',
    'webview_status',
    'telemetry_version',
  ],
  wallet_onboarding: ['action', 'stage', 'method', 'reason_code'],
  wallet_selected: ['source', 'wallet_kind'],
  network_selected: ['chain_id', 'source'],
  asset_viewed: ['chain_id', 'asset_kind', 'source'],
  dapp_opened: ['source', 'destination_kind', 'dapp_code'],
  dapp_load_result: ['result', 'reason_code', 'destination_kind'],
  transaction_action: ['kind', 'stage', 'chain_id', 'reason_code'],
  signature_action: ['kind', 'result', 'source', 'reason_code'],
  update_flow: ['type', 'target_version', 'stage', 'reason_code', 'update_policy'],
  telemetry_health: ['reason', 'dropped_count'],
} as const satisfies Record<string, readonly string[]>;

/**
 * Derived from the table, so an event that has no entry there does not compile.
 */
export type ClientEventName = keyof typeof ALLOWED_PROPERTIES;

/**
 * An event that may carry a reason_code needs a list here: without one, each of its reasons is
 * dropped.
 */
const REASON_CODES: Partial<Record<ClientEventName, readonly string[]>> = {
  wallet_onboarding: [
    'validation_failed',
    'authorization_rejected',
    'creation_failed',
    'import_failed',
    'unknown',
  ],
  dapp_load_result: ['load_failed', 'http_error', 'unknown'],
  transaction_action: [
    'authorization_rejected',
    'broadcast_failed',
    'validation_failed',
    'unknown',
  ],
  signature_action: ['authorization_rejected', 'signing_failed', 'unknown'],
  update_flow: ['download_failed', 'verification_failed', 'installer_failed', 'unknown'],
};

/** Makers write what they like here: a name that is too long still helps when cut. */
const CUT_PROPERTIES = ['device_model', 'brand', 'manufacturer', 'rom_name', 'build_display'];

/**
 * Counted in bytes of UTF-8, not in characters.
 */
const MAX_BYTES = 128;
/**
 * No spaces, slashes or letters beyond ASCII, which keeps out routes such as "/im/private/7". An
 * empty text passes.
 */
const PLAIN_TEXT = /^[A-Za-z0-9_.:+-]{0,128}$/;
/**
 * Looked for anywhere in the text and in either case. The words in the group count only with "="
 * or ":" right behind them: "password=1" matches, "password reset" does not.
 */
const SENSITIVE_TEXT =
  /0x[0-9a-f]{40}|https?:\/\/|bearer\s|(authorization|password|mnemonic|private.?key|access.?token|refresh.?token)[=:]/i;

export type EventValue = string | number | boolean | null;
export type EventProperties = Readonly<Record<string, EventValue>>;

/**
 * Goes through the table's keys and not through those given, so an unlisted property is never read
 * and the result follows the table's order. A property that is missing is left out, while null is
 * kept.
 */
export function sanitizeClientEventProperties(
  name: ClientEventName,
  properties: Readonly<Record<string, unknown>>,
): EventProperties {
  const kept: Record<string, EventValue> = {};
  for (const key of ALLOWED_PROPERTIES[name]) {
    const value = properties[key];
    // String() turns a null or missing reason into "null" or "undefined", which are in no list, so
    // both are dropped here.
    if (key === 'reason_code' && !REASON_CODES[name]?.includes(String(value))) continue;
    const allowed = typeof value === 'string' ? allowText(name, key, value) : allowOther(value);
    if (allowed !== undefined) kept[key] = allowed;
  }
  return kept;
}

/**
 * Events about the environment may hold free text, such as the build id "a b"; for the others the
 * text must be plain. The check for sensitive text applies to both and sees the whole text, before
 * anything is cut.
 */
function allowText(name: ClientEventName, key: string, text: string): string | undefined {
  const isEnvironment = name.endsWith('_environment');
  if (!isEnvironment && !PLAIN_TEXT.test(text)) return undefined;
  if (SENSITIVE_TEXT.test(text)) return undefined;
  return limitPropertyString(text, isEnvironment && CUT_PROPERTIES.includes(key));
}

/**
 * NaN and the infinities are left out, as JSON has no form for them and would turn them into null.
 */
function allowOther(value: unknown): EventValue | undefined {
  if (value === null || typeof value === 'boolean') return value;
  return typeof value === 'number' && Number.isFinite(value) ? value : undefined;
}

/** The text within 128 bytes of UTF-8: cut if it may be, else nothing for a longer one. */
export function limitPropertyString(text: string, canCut: boolean): string | undefined {
  // Two counts run side by side: bytes for the limit, and UTF-16 units for slice. A character
  // outside the basic plane adds 4 to the first and 2 to the second.
  let bytes = 0;
  let end = 0;
  for (const character of text) {
    const code = character.codePointAt(0) ?? 0;
    // Half a character has no form in UTF-8.
    if (code >= 0xd800 && code <= 0xdfff) return undefined;
    // For example "a" takes 1 byte, "é" 2 and "机" 3.
    bytes += code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
    // At this point end still lies before the character that went over, so the cut never splits
    // one. With 43 times "机" the count reaches 129 at the last one and end is 42. A text of
    // exactly 128 bytes is kept whole.
    if (bytes > MAX_BYTES) return canCut ? text.slice(0, end) : undefined;
    end += character.length;
  }
  return text;
}
