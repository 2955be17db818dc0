import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '@/ui/toolkit/keyboard';

const GAP_OVER_SHEET = 16;

/** How high a sheet can be that stays whole while somebody types in it. */
export function useSheetRoom(): number {
  const { height } = useWindowDimensions();
  return height - useSafeAreaInsets().top - useKeyboardHeight() - GAP_OVER_SHEET;
}
