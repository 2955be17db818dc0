/*
 * Gives laterScreen a dynamic import, so loading this route doesn't itself load the layout.
 */
import { laterScreen } from '@/frame/laterScreen';

export default laterScreen(
  async () => (await import('@/features/messages/MessageTabsLayout')).MessageTabsLayout,
);
