import { View, type ViewProps } from 'react-native';

export interface CoverableViewProps extends ViewProps {
  isCovered: boolean;
}

/** While something modal lies over it, a screen reader passes it by. */
export function CoverableView({ isCovered, ...props }: CoverableViewProps) {
  return (
    <View
      {...props}
      pointerEvents="box-none"
      importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'}
    />
  );
}
