/** Far more than any honest link needs. */
const MAX_DECODINGS = 8;

/**
 * Only the app itself may set these: its security upgrade opens a wallet's old secret for recovery,
 * its scanner says whom a transfer goes to, its lists of members write a name into the next message.
 */
const OWN_PARAMETER = /[?&](recovery|scannedAddress|mentionName)=/;

/** A link from outside that holds one of them loses its parameters, and so does one that hides them. */
export function dropOwnParameters(link: string): string {
  const decoded = decodeFully(link);
  if (decoded === null) return link.replace(/[?%].*/s, '');
  return OWN_PARAMETER.test(decoded) ? decoded.replace(/\?.*/s, '') : link;
}

/**
 * The router and the screens decode a parameter more than once, and drop line breaks. Null for a
 * text that is still encoded after many rounds.
 */
function decodeFully(link: string): string | null {
  let text = link;
  for (let round = 0; round <= MAX_DECODINGS; round += 1) {
    const decoded = decodeOnce(text);
    if (decoded === text) return text;
    text = decoded;
  }
  return null;
}

function decodeOnce(text: string): string {
  return text
    .replace(/%([0-7][0-9a-f])/gi, (_, code) => String.fromCharCode(Number.parseInt(code, 16)))
    .replace(/[\t\r\n]/g, '');
}
