/*
 * Keeps one shared flag, false at first, to read, watch and set.
 */
import { createLiveStore } from './createLiveStore';

const store = createLiveStore(false);

export const isNativeLiveOnAir = store.get;
export const subscribeNativeLiveOnAir = store.subscribe;
export const setNativeLiveOnAir = store.set;
