import { laterScreen } from '@/frame/laterScreen';

export default laterScreen(
  async () => (await import('@/features/messages/MessageStackLayout')).MessageStackLayout,
);

/** Also beneath a page that a link opens, so that going back leads to the messaging tabs. */
export const unstable_settings = { initialRouteName: '(main)' };
