/**
 * Calls the listener on wheel, touch moves and scrolling keys, until the returned function is
 * called.
 */
const KEYS = ['ArrowUp', 'ArrowDown', 'PageUp', 'PageDown', 'Home', 'End', ' '];
const EVENTS = ['wheel', 'touchmove', 'keydown'] as const;

export const subscribeScrollInput = (listener: () => void) => {
  const onEvent = (event: Event) => {
    const isTyped = event.target instanceof HTMLElement && event.target.matches('input, textarea');
    const isKey = event instanceof KeyboardEvent;
    // A space or arrow within a text field belongs to the typing; a wheel turned over that field
    // still counts.
    if (!isKey || (!isTyped && KEYS.includes(event.key))) listener();
  };
  // Capturing hears events even where an element stops their bubbling.
  const options = { capture: true, passive: true };
  for (const type of EVENTS) window.addEventListener(type, onEvent, options);
  return () => {
    for (const type of EVENTS) window.removeEventListener(type, onEvent, options);
  };
};
