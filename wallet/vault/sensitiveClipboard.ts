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
  // Another copy may have scheduled its own wipe meanwhile; only one can be pending.
  cancelSensitiveClipboardClear();
  pendingWipe = setTimeout(() => void wipe(secret), clearAfterMs);
  return { clearAfterMs };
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
