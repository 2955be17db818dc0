import { translateSystemMessage } from '../i18n/translateSystemMessage';

type ToastAction = 'success' | 'error' | 'warning' | 'info' | 'muted';
export type ToastPlacement = 'top' | 'bottom';

export interface ToastRecord {
  id: string;
  action: ToastAction;
  title: string;
  description: string | null;
  placement: ToastPlacement;
}

export interface ShowToastOptions {
  message: string;
  title?: string;
  /** Milliseconds; null keeps the toast until it is hidden. */
  duration?: number | null;
  action?: ToastAction;
  placement?: ToastPlacement;
}

export const APP_TOAST_DEFAULT_DURATION_MS = 4000;

let open: readonly ToastRecord[] = [];
const timers = new Map<string, ReturnType<typeof setTimeout>>();
const listeners = new Set<() => void>();

/** Gives the id to hide it by. The same texts shown again renew the toast that is still there. */
export function showToast(options: ShowToastOptions): string {
  const { message, duration = APP_TOAST_DEFAULT_DURATION_MS, action = 'success' } = options;
  const title = translateSystemMessage(options.title ?? message);
  const description = options.title === undefined ? null : translateSystemMessage(message);
  const id = `zant:${action}:${title}\u001E${description ?? ''}`;
  const toast = { id, action, title, description, placement: options.placement ?? 'top' };
  change([...open.filter((other) => other.id !== id), toast]);
  clearTimeout(timers.get(id));
  timers.delete(id);
  if (duration !== null) timers.set(id, setTimeout(hideToast, duration, id));
  return id;
}

/** Without an id, hides every toast. */
export function hideToast(id?: string): void {
  for (const toast of open) {
    if (id !== undefined && toast.id !== id) continue;
    clearTimeout(timers.get(toast.id));
    timers.delete(toast.id);
  }
  change(id === undefined ? [] : open.filter((toast) => toast.id !== id));
}

export function getToasts(): readonly ToastRecord[] {
  return open;
}

export function subscribeToasts(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

function change(next: readonly ToastRecord[]): void {
  open = next;
  for (const listener of listeners) listener();
}
