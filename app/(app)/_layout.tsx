export { AppLayout as default } from '@/shell/stack/AppLayout';
export { AppRouteErrorBoundary as ErrorBoundary } from '@/ui/errors/RouteErrorBoundary';

/**
 * Keeps the tabs beneath a screen opened by a deep link, so back leads there.
 */
export const unstable_settings = { initialRouteName: '(tabs)' };
