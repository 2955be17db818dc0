import type { BackKeyPlace, SubscribeBackKey } from './types';

/** The newest first. */
const listeners: Record<BackKeyPlace, readonly (() => boolean)[]> = { 'above pages': [], page: [] };

export const addBackKeyListener: SubscribeBackKey = (listener, place = 'page') => {
  const added = () => listener();
  listeners[place] = [added, ...listeners[place]];
  return () => {
    listeners[place] = listeners[place].filter((known) => known !== added);
  };
};

/** Whether a listener consumed the press; else the app's navigation gets it. */
export const pressBackKey = (): boolean =>
  [...listeners['above pages'], ...listeners.page].some((listener) => listener());
