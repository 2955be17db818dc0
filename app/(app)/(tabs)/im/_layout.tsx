import { lazy } from 'react';

const MessageStackLayout = lazy(async () => {
  const { MessageStackLayout: Layout } = await import('@/features/messages/MessageStackLayout');
  return { default: Layout };
});

export default function Layout() {
  return <MessageStackLayout />;
}

/** Also beneath a page that a link opens, so that going back leads to the messaging tabs. */
export const unstable_settings = { initialRouteName: '(main)' };
