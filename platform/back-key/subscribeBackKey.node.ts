import type { SubscribeBackKey } from './types';

const listeners: (() => boolean)[] = [];

export const subscribeBackKey: SubscribeBackKey = (listener) => {
  listeners.push(listener);
  return () => {
    const index = listeners.indexOf(listener);
    if (index >= 0) listeners.splice(index, 1);
  };
};

/** Whether a listener consumed the press; else the app's navigation would get it. */
export const pressBackKey = (): boolean => [...listeners].reverse().some((listener) => listener());
