/** Hears what a browser's list may be scrolled by. A phone's lists tell of their drags themselves. */
export const subscribeScrollInput = (_listener: () => void) => () => {};
