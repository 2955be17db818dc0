import { clipboard } from '@/platform/clipboard/clipboard';

export const SENSITIVE_CLIPBOARD_CLEAR_MS = 60_000;

let pendingWipe: ReturnType<typeof setTimeout> | undefined;

/** Copies a secret and wipes it later, unless something else has been copied by then. */
export async function copySensitiveToClipboard(
  secret: string,
  clearAfterMs = SENSITIVE_CLIPBOARD_CLEAR_MS,
): Promise<{ clearAfterMs: number }> {
  cancelSensitiveClipboardClear();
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
  pendingWipe = setTimeout(() => void wipe(secret), clearAfterMs);
}

export function cancelSensitiveClipboardClear(): void {
  clearTimeout(pendingWipe);
  pendingWipe = undefined;
}

async function wipe(secret: string): Promise<void> {
  try {
    if ((await clipboard.read()) === secret) await clipboard.write('');
  } catch {
    // The system may refuse the clipboard while another app is in front.
  }
}
