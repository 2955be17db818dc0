import { useIsFocused } from 'expo-router';
import { useDismissRequests } from '@/ui/toolkit/layers/useDismissRequests';
import { leaveOnboarding } from './leaveOnboarding';

/** Behind the end of a flow lies the welcome screen, as if there were no wallet. */
export function useBackLeadsHome(): void {
  useDismissRequests(useIsFocused(), leaveOnboarding);
}
