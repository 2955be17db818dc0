/*
 * Answers questions of layout without computing one: the size of a view comes from frameOf and the
 * device's heights, and its position is 0, 0 throughout. Scroll and inner sizes are those of the
 * screen.
 */
import { frameOf } from '../frames';
import type { Service } from '../NativeSide';
import type { Callback } from '../Realm';
import { SCREEN } from '../screen';
import type { View } from '../View';

/** Places of views. */
export const layout: Service = ({ device }) => {
  // Worked out anew at each call, so it uses the device's heights of that moment.
  const measure = (view: View) => frameOf(view, device.heights);
  return {
    turbo: {
      NativeDOMCxx: {
        linkRootNode: () => ({}),
        // The callback runs before this returns, with x, y, width, height and then the position on
        // the page.
        measure: (view: View, done: Callback) => {
          const { width, height } = measure(view);
          done(0, 0, width, height, 0, 0);
        },
        measureInWindow: (view: View, done: Callback) => {
          const { width, height } = measure(view);
          done(0, 0, width, height);
        },
        // The other view makes no difference to the result, and the failure callback is never
        // called.
        measureLayout: (view: View, _other: unknown, _failed: Callback, done: Callback) => {
          const { width, height } = measure(view);
          done(0, 0, width, height);
        },
        getBoundingClientRect: (view: View) => {
          const { width, height } = measure(view);
          return [0, 0, width, height];
        },
        getOffset: () => [null, 0, 0],
        getScrollPosition: () => [0, 0],
        getScrollSize: () => [SCREEN.width, SCREEN.height],
        getInnerSize: () => [SCREEN.width, SCREEN.height],
        getBorderWidth: () => [0, 0, 0, 0],
        isConnected: () => true,
      },
    },
  };
};
