const LINE = 9;
const LABEL = 'Expires: ';

/**
 * The time as an ownership text writes it: services write the same moment in more than one way. Null
 * when it is another moment than the challenge's own.
 */
export function ownershipExpiry(message: string, expiresAt: string): string | null {
  const line = message.split('\n')[LINE];
  if (!line?.startsWith(LABEL)) return null;
  const text = line.slice(LABEL.length);
  return Date.parse(text) === Date.parse(expiresAt) ? text : null;
}
