import { createSignal } from '@/platform/signal/createSignal';

const wishes = createSignal();

/**
 * Messages are open on one phone at a time: the user wants them here again, as after another phone was shut
 * out that had them.
 */
export const regainMessages = wishes.emit;
export const subscribeRegainMessages = wishes.subscribe;
