import { type ReactNode, useEffect, useRef, useState } from 'react';
import { ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import { DoubleTapShield } from '@/ui/modal/DoubleTapShield';
import { AboveKeyboard } from '@/ui/toolkit/AboveKeyboard';
import { ShopScrollContext } from './RevealedPanel';

interface RevealingScrollerProps {
  /** Another one begins at its top. */
  title: string;
  /** Names what stands on top, so that the user sees it when it comes. */
  notice?: string | null;
  bottomInset: number;
  contentStyle: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A page's content, which moves to what the user is to see. The second tap of a double tap isn't meant for that. */
export function RevealingScroller(props: RevealingScrollerProps) {
  const { title, notice, bottomInset, contentStyle, children } = props;
  const scroller = useRef<ScrollView>(null);
  const [moves, setMoves] = useState(0);
  const scrollTo = (y: number) => {
    scroller.current?.scrollTo({ y });
    setMoves((count) => count + 1);
  };
  useEffect(() => {
    if (notice) scroller.current?.scrollTo({ y: 0 });
  }, [notice]);
  return (
    <ShopScrollContext value={scrollTo}>
      <AboveKeyboard bottomInset={bottomInset}>
        <ScrollView
          key={title}
          ref={scroller}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={contentStyle}
        >
          {children}
        </ScrollView>
        <DoubleTapShield key={[title, notice, moves].join()} />
      </AboveKeyboard>
    </ShopScrollContext>
  );
}
