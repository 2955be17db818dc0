import type { ReactElement } from 'react';
import { goHome } from '@/ui/navigation/goHome';
import { FeatureErrorBoundary } from './FeatureErrorBoundary';

interface RecoverableScreenProps {
  children: ReactElement;
  route: { key: string };
  navigation: { canGoBack: () => boolean; goBack: () => void };
}

/** The screen layout of every navigator: one failing screen does not take the app with it. */
export function renderRecoverableScreen(props: RecoverableScreenProps): ReactElement {
  const { children, route, navigation } = props;
  return (
    <FeatureErrorBoundary
      code="APP-PAGE-001"
      resetKey={route.key}
      onBack={navigation.canGoBack() ? () => navigation.goBack() : undefined}
      onHome={goHome}
    >
      {children}
    </FeatureErrorBoundary>
  );
}
