import type { ComponentProps } from 'react';
import { Pressable } from '../toolkit/Pressable';
import { WalletOptionCard } from './WalletOptionCard';

interface WalletOptionProps extends ComponentProps<typeof WalletOptionCard> {
  testID: string;
  onPress: () => void;
}

/** An option card to press. */
export function WalletOption({ testID, onPress, ...card }: WalletOptionProps) {
  return (
    <Pressable
      testID={testID}
      accessibilityLabel={`${card.title}. ${card.description}`}
      aria-selected={card.selected}
      onPress={onPress}
      className="w-full active:opacity-80"
    >
      <WalletOptionCard {...card} />
    </Pressable>
  );
}
