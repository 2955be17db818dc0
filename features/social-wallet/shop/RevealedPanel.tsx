import { createContext, type ReactNode, use, useState } from 'react';
import { View } from 'react-native';
import { shopStyles } from './shopStyles';

/** Scrolls to a place on the page. */
export const ShopScrollContext = createContext<(y: number) => void>(() => {});

interface RevealedPanelProps {
  /** Follows another one that is revealed. */
  isNext?: boolean;
  children: ReactNode;
}

/** A panel that the user is to see once it is there, wherever they are on the page. */
export function RevealedPanel({ isNext = false, children }: RevealedPanelProps) {
  const scrollTo = use(ShopScrollContext);
  const [isRevealed, setRevealed] = useState(false);
  return (
    <View
      style={shopStyles.panel}
      onLayout={({ nativeEvent }) => {
        if (!isRevealed && !isNext) scrollTo(nativeEvent.layout.y - GAP);
        setRevealed(true);
      }}
    >
      {children}
    </View>
  );
}

const GAP = 16;
