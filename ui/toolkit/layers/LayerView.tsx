import { useEffect, useState } from 'react';
import { HeadingContext } from '@/ui/text/headingContext';
import { CoverableView, type CoverableViewProps } from './CoverableView';
import { ReaderGuide } from './ReaderGuide';

export interface LayerViewProps extends CoverableViewProps {
  /** Nothing modal lies over it. */
  isTopmost: boolean;
  isModal: boolean;
}

/** A screen reader goes on at the heading of the topmost layer, unless a field in it is typed in. */
export function LayerView({ isTopmost, isModal, ...props }: LayerViewProps) {
  const [guide] = useState(() => new ReaderGuide());
  const takesFocus = isTopmost && isModal;
  useEffect(() => {
    if (takesFocus) return guide.start();
  }, [guide, takesFocus]);
  return (
    <HeadingContext value={guide.addHeading}>
      <CoverableView {...props} />
    </HeadingContext>
  );
}
