export {
  FirstRoute as default,
  FirstRouteErrorBoundary as ErrorBoundary,
} from '@/shell/startup/FirstRoute';
