import { addBackKeyListener, pressBackKey } from './backKeyListeners';
import type { SubscribeBackKey } from './types';

function onKeyDown(event: KeyboardEvent): void {
  // An alert takes the key itself.
  if (event.key !== 'Escape' || document.querySelector('dialog[open]')) return;
  // Else it would also close an alert that the listener has just opened.
  if (pressBackKey()) event.preventDefault();
}

/** The escape key stands for the phone's back key. */
export const subscribeBackKey: SubscribeBackKey = (listener, place) => {
  // Once for all: the browser leaves out a listener that it has.
  document.addEventListener('keydown', onKeyDown);
  return addBackKeyListener(listener, place);
};
