/**
 * Only the app's own security upgrade may open a wallet's old secret for recovery: a link from
 * outside that asks for it loses its parameters.
 */
export function dropRecovery(link: string): string {
  const decoded = decodeFully(link);
  return /[?&]recovery=/.test(decoded) ? decoded.replace(/\?.*/s, '') : link;
}

/** The router and the screens decode a parameter more than once, and drop line breaks. */
function decodeFully(text: string): string {
  const decoded = text
    .replace(/%([0-7][0-9a-f])/gi, (_, code) => String.fromCharCode(Number.parseInt(code, 16)))
    .replace(/[\t\r\n]/g, '');
  return decoded === text ? text : decodeFully(decoded);
}
