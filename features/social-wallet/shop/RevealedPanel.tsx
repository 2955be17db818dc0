import { createContext, type ReactNode, use, useState } from 'react';
import { View } from 'react-native';
import { shopStyles } from './shopStyles';

/** Scrolls to a place on the page. */
export const ShopScrollContext = createContext<(y: number) => void>(() => {});

/** A panel that the user is to see once it is there, wherever they are on the page. */
export function RevealedPanel({ children }: { children: ReactNode }) {
  const scrollTo = use(ShopScrollContext);
  const [isRevealed, setRevealed] = useState(false);
  return (
    <View
      style={shopStyles.panel}
      onLayout={({ nativeEvent }) => {
        if (!isRevealed) scrollTo(nativeEvent.layout.y);
        setRevealed(true);
      }}
    >
      {children}
    </View>
  );
}
