import { SCREEN } from './screen';
import type { View } from './View';

export type Frame = { x: number; y: number; width: number; height: number };
/** How high the views are whose test id fits. */
export type Height = { testId: RegExp; height: number };

/**
 * Each view fills the screen, unless the journey gave it a height. What lists measure is the view
 * around it, which has the same.
 */
export function frameOf(view: View, heights: readonly Height[]): Frame {
  const { width, height } = SCREEN;
  const given = heights.find(({ testId }) => holds(view, testId));
  return { x: 0, y: 0, width, height: given?.height ?? height };
}

/** Whether it has this test id, or something in it that isn't measured by itself. */
function holds({ props, children }: View, testId: RegExp): boolean {
  return (
    testId.test(String(props.testID)) ||
    children.some((child) => !child.props.onLayout && holds(child, testId))
  );
}
