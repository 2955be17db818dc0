/*
 * Gives components ready sets of functions over the one toast store, in three flavours of
 * defaults. The objects are made once, so a hook returns the same one at each render and it can
 * stand in a dependency list without setting off effects.
 */
import { hideToast, type ShowToastOptions, showToast } from './toasts';

const appToast = {
  show: showToast,
  /** Stays until it is hidden by the id that this gives. */
  showLoading: (message: string) => showToast({ message, action: 'info', duration: null }),
  hide: hideToast,
};

export function useAppToast() {
  return appToast;
}

const simpleToast = {
  showToast: (options: Omit<ShowToastOptions, 'placement'>) => showToast(options),
};

export function useSimpleToast() {
  return simpleToast;
}

interface RootToastOptions {
  duration?: number;
  position?: ShowToastOptions['placement'];
}

const rootToast = {
  // A missing `position` arrives as undefined, which `showToast` turns into 'top'.
  showToast: (message: string, { duration = 2000, position }: RootToastOptions = {}) =>
    showToast({ message, action: 'muted', duration, placement: position }),
  showLoading: appToast.showLoading,
  hideLoading: hideToast,
};

/** Quiet notices: muted and short. */
export function useRootToast() {
  return rootToast;
}
