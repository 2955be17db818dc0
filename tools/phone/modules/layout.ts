import type { Service } from '../NativeSide';
import type { Callback } from '../Realm';
import { SCREEN } from '../screen';

const { width, height } = SCREEN;

/** Places of views: each fills the screen. */
export const layout: Service = () => ({
  turbo: {
    NativeDOMCxx: {
      linkRootNode: () => ({}),
      measure: (_: unknown, done: Callback) => done(0, 0, width, height, 0, 0),
      measureInWindow: (_: unknown, done: Callback) => done(0, 0, width, height),
      measureLayout: (_: unknown, _other: unknown, _failed: Callback, done: Callback) =>
        done(0, 0, width, height),
      getBoundingClientRect: () => [0, 0, width, height],
      getOffset: () => [null, 0, 0],
      getScrollPosition: () => [0, 0],
      getScrollSize: () => [width, height],
      getInnerSize: () => [width, height],
      getBorderWidth: () => [0, 0, 0, 0],
      isConnected: () => true,
    },
  },
});
