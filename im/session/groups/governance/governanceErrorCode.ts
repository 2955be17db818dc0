const CODE = /^(?:IM_GOVERNANCE_|GOV_)[A-Z_]+(?=[:\s]|$)/;
const OWN_CODES = ['GOV_', 'IM_GOVERNANCE_', 'NATIVE_IM_'];

/** The code by which the pages about a group's life tell a failure; the service may add a text to its own. */
export function governanceErrorCode(failure: unknown): string {
  const message = failure instanceof Error ? failure.message : '';
  const [code] = CODE.exec(message) ?? [];
  if (code) return code;
  return OWN_CODES.some((prefix) => message.startsWith(prefix)) ? message : 'GOV_UNAVAILABLE';
}
