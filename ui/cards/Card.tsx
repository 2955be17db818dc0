import type { Ref } from 'react';
import type { View, ViewProps } from 'react-native';
import { CARD_RADIUS } from '../theme/layout';
import { Box } from '../toolkit/Box';
import { cn } from '../toolkit/cn';
import { type CardVariant, cardStyle } from './cardStyle';

interface CardProps extends ViewProps {
  ref?: Ref<View>;
  variant?: CardVariant;
}

/** All cards have one radius and no border, whatever a caller asks for; a "ghost" has its caller's. */
export function Card({ variant = 'elevated', className, style, ...props }: CardProps) {
  const frame = variant === 'ghost' ? null : { borderRadius: CARD_RADIUS, borderWidth: 0 };
  return <Box {...props} className={cn(cardStyle(variant), className)} style={[style, frame]} />;
}
