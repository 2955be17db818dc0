import { lazy, Suspense, useState } from 'react';
import type { SheetFrameProps } from './AnimatedSheetFrame';

const AnimatedSheetFrame = lazy(async () => {
  const { AnimatedSheetFrame: Frame } = await import('./AnimatedSheetFrame');
  return { default: Frame };
});

/** The browser fetches what moves a sheet when the first one opens. */
export function SheetFrame(props: SheetFrameProps) {
  const [isNeeded, setIsNeeded] = useState(props.isOpen);
  if (props.isOpen && !isNeeded) setIsNeeded(true);
  if (!isNeeded) return null;
  return (
    <Suspense>
      <AnimatedSheetFrame {...props} />
    </Suspense>
  );
}
