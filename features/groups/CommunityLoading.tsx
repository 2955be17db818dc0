/*
 * Draws a spinner with some room above and below it.
 */
import { Spinner } from '@/ui/toolkit/Spinner';

export function CommunityLoading() {
  return <Spinner style={{ paddingVertical: 12 }} />;
}
