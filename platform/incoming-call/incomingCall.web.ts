import type { IncomingCall } from './types';

/** A browser shows calls in the page alone. */
export const incomingCall: IncomingCall | null = null;

export const onIncomingCallAction = (): (() => void) => () => {};
