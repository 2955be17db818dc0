/**
 * Turns "CODE:ISSUER" into its two parts and back, with the code in capitals; only reading checks
 * the parts.
 */
export interface PiAsset {
  code: string;
  issuer: string;
}

const CODE = /^[A-Z0-9]{1,12}$/;
const ISSUER = /^G[A-Z2-7]{55}$/;

/** Reads "CODE:ISSUER", the token address of a credit asset. */
export function parsePiAssetAddress(text: string | null | undefined): PiAsset | null {
  // Without a match both parts are empty, and the patterns then refuse them.
  const [, codeText = '', issuerText = ''] = /^([^:]+):(.+)$/.exec(text?.trim() ?? '') ?? [];
  const code = codeText.toUpperCase();
  const issuer = issuerText.trim();
  return CODE.test(code) && ISSUER.test(issuer) ? { code, issuer } : null;
}

export function formatPiAssetAddress(code: string, issuer: string): string {
  return `${code.toUpperCase()}:${issuer.trim()}`;
}
