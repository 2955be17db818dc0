import { lazy } from 'react';

const MessageTabsLayout = lazy(async () => {
  const { MessageTabsLayout: Layout } = await import('@/features/messages/MessageTabsLayout');
  return { default: Layout };
});

export default function Layout() {
  return <MessageTabsLayout />;
}
