import type { SubscribeBackKey } from './types';

const listeners: (() => boolean)[] = [];

function onKeyDown(event: KeyboardEvent): void {
  // An alert takes the key itself.
  if (event.key !== 'Escape' || document.querySelector('dialog[open]')) return;
  for (const listener of [...listeners].reverse()) {
    if (!listener()) continue;
    // Else it would also close an alert that the listener has just opened.
    event.preventDefault();
    return;
  }
}

/** The escape key stands for the phone's back key. */
export const subscribeBackKey: SubscribeBackKey = (listener) => {
  if (listeners.length === 0) document.addEventListener('keydown', onKeyDown);
  listeners.push(listener);
  return () => {
    const index = listeners.indexOf(listener);
    if (index >= 0) listeners.splice(index, 1);
    if (listeners.length === 0) document.removeEventListener('keydown', onKeyDown);
  };
};
