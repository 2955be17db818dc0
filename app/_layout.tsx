/*
 * Loads the global styles and names the root layout and its error boundary.
 */
import '../global.css';
import { initializeAppBootstrap } from '@/shell/startup/initializeAppBootstrap';

export { RootLayout as default } from '@/shell/startup/RootLayout';
export { RootErrorBoundary as ErrorBoundary } from '@/ui/errors/RouteErrorBoundary';

// Runs once as the module loads, after its imports and before the layout renders.
initializeAppBootstrap();
