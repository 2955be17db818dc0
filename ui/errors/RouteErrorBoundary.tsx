import type { ErrorBoundaryProps } from 'expo-router';
import { useEffect, useState } from 'react';
import { LayerHost } from '@/ui/toolkit/layers/LayerHost';
import { RecoveryDialogHost } from './RecoveryDialogHost';
import { RecoveryNotice } from './RecoveryNotice';
import { presentRecoverableFailure, runRecoverableAction } from './recoverableActions';
import type { RecoverableErrorCode } from './recoverableError';
import { requestRecoveryHome } from './recoveryHome';
import { reportRecoverableError } from './reportRecoverableError';

/** What the router shows for a route of the app that fails. */
export function AppRouteErrorBoundary(props: ErrorBoundaryProps) {
  return <RouteFailure {...props} code="APP-PAGE-001" />;
}

/** What the router shows when the root layout fails; the usual hosts of the dialog went with it. */
export function RootErrorBoundary(props: ErrorBoundaryProps) {
  return (
    <LayerHost>
      <RouteFailure {...props} code="APP-ROOT-001" />
      <RecoveryDialogHost />
    </LayerHost>
  );
}

interface RouteFailureProps extends ErrorBoundaryProps {
  code: RecoverableErrorCode;
}

function RouteFailure({ error, retry, code }: RouteFailureProps) {
  const [failure] = useState(() => reportRecoverableError(error, code));
  useEffect(() => presentRecoverableFailure(failure), [failure]);
  return (
    <RecoveryNotice
      failure={failure}
      onRetry={() => void runRecoverableAction(code, retry)}
      onHome={() =>
        void runRecoverableAction(code, async () => {
          await retry();
          requestRecoveryHome();
        })
      }
    />
  );
}
