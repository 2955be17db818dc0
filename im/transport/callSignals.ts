import { createSignal } from '@/platform/signal/createSignal';

const signals = createSignal();

/** Hears that something has changed about a call; the call itself has to be asked for. */
export const subscribeImCallSignals = signals.subscribe;
export const announceImCallSignal = signals.emit;
