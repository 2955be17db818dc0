export { AppLayout as default } from '@/shell/stack/AppLayout';
export { AppRouteErrorBoundary as ErrorBoundary } from '@/ui/recovery/RouteErrorBoundary';

export const unstable_settings = { initialRouteName: '(tabs)' };
