export { TabLayout as default } from '@/shell/tabs/TabLayout';
export { AppRouteErrorBoundary as ErrorBoundary } from '@/ui/errors/RouteErrorBoundary';
