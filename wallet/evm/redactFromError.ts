const PLACEHOLDER = '[REDACTED]';

/** Takes a text out of an error and its causes, wherever a field quotes it. */
export function redactFromError(error: unknown, secret: string): void {
  let current = error;
  // A node's own error stands at the end of the chain as a plain object.
  while (typeof current === 'object' && current !== null) {
    for (const field of Object.getOwnPropertyNames(current)) {
      if (field === 'cause') continue;
      const value: unknown = Reflect.get(current, field);
      const redacted = redact(value, secret);
      if (redacted !== value) Reflect.set(current, field, redacted);
    }
    current = Reflect.get(current, 'cause');
  }
}

/** Gives back the very same value when nothing in it had to go. */
function redact(value: unknown, secret: string): unknown {
  if (typeof value === 'string') return value.replaceAll(secret, PLACEHOLDER);
  const text = typeof value === 'object' && value !== null ? JSON.stringify(value) : '';
  return text.includes(secret) ? JSON.parse(text.replaceAll(secret, PLACEHOLDER)) : value;
}
