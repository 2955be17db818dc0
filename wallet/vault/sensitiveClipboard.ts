import { trueAppState } from '@/platform/app-state/appState';
import { clipboard } from '@/platform/clipboard/clipboard';

export const SENSITIVE_CLIPBOARD_CLEAR_MS = 60_000;

const READ_AGAIN_MS = 1000;
const MAX_READS = 5;

let pendingWipe: ReturnType<typeof setTimeout> | undefined;

/** Copies a secret and wipes it later, unless something else has been copied by then. */
export async function copySensitiveToClipboard(
  secret: string,
  clearAfterMs = SENSITIVE_CLIPBOARD_CLEAR_MS,
): Promise<{ clearAfterMs: number }> {
  await clipboard.write(secret);
  wipeSensitiveClipboardLater(secret, clearAfterMs);
  return { clearAfterMs };
}

/** Also for a secret that the user has pasted: it must not stay on the clipboard. */
export function wipeSensitiveClipboardLater(
  secret: string,
  clearAfterMs = SENSITIVE_CLIPBOARD_CLEAR_MS,
): void {
  // Only one wipe can be pending, and the newest secret is the one on the clipboard.
  cancelSensitiveClipboardClear();
  scheduleWipe(secret, clearAfterMs, MAX_READS);
}

export function cancelSensitiveClipboardClear(): void {
  clearTimeout(pendingWipe);
  pendingWipe = undefined;
}

function scheduleWipe(secret: string, delayMs: number, readsLeft: number): void {
  pendingWipe = setTimeout(() => void wipe(secret, readsLeft), delayMs);
}

/**
 * The clipboard looks empty to an app that is not in front, and for a moment after its return.
 * Most secrets are copied for another app, so an empty clipboard is read again.
 */
async function wipe(secret: string, readsLeft: number): Promise<void> {
  if (trueAppState.current() !== 'active') return scheduleWipe(secret, READ_AGAIN_MS, readsLeft);
  const thisWipe = pendingWipe;
  const content = await clipboard.read().catch(() => '');
  if (pendingWipe !== thisWipe) return;
  if (content === secret) await clipboard.write('').catch(() => undefined);
  else if (content === '' && readsLeft > 1) scheduleWipe(secret, READ_AGAIN_MS, readsLeft - 1);
}
