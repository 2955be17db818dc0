import { appState } from '@/platform/app-state/appState';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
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
/** Each stops the time of one toast. */
const endings = new Map<string, () => void>();
const listeners = new Set<() => void>();

/** Gives the id to hide it by. The same texts shown again renew the toast that is still there. */
export function showToast(options: ShowToastOptions): string {
  const { message, duration = APP_TOAST_DEFAULT_DURATION_MS, action = 'success' } = options;
  const title = translateSystemMessage(options.title ?? message);
  const description = options.title === undefined ? null : translateSystemMessage(message);
  const id = `zant:${action}:${title}\u001E${description ?? ''}`;
  const toast = { id, action, title, description, placement: options.placement ?? 'top' };
  change([...open.filter((other) => other.id !== id), toast]);
  stopTime(id);
  if (duration !== null) startTime(id, duration);
  return id;
}

/** Without an id, hides every toast. */
export function hideToast(id?: string): void {
  for (const toast of open) {
    if (id !== undefined && toast.id !== id) continue;
    stopTime(toast.id);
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

/**
 * Runs while the app is in front and unlocked, anew after each absence: else nobody reads what a payment
 * came to.
 */
function startTime(id: string, duration: number): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const follow = () => {
    clearTimeout(timer);
    const isReadable = appState.current() === 'active' && !useAppLockStore.getState().isLocked;
    if (isReadable) timer = setTimeout(hideToast, duration, id);
  };
  const unsubscribes = [appState.subscribe(follow), useAppLockStore.subscribe(follow)];
  follow();
  endings.set(id, () => {
    clearTimeout(timer);
    for (const unsubscribe of unsubscribes) unsubscribe();
  });
}

function stopTime(id: string): void {
  endings.get(id)?.();
  endings.delete(id);
}

function change(next: readonly ToastRecord[]): void {
  open = next;
  for (const listener of listeners) listener();
}
