import { useState } from 'react';
import { useAccountSecurityController } from '../useAccountSecurityController';
import { PendingActionSection } from './PendingActionSection';

/** Actions of which it isn't known whether they were done. */
export function PendingActions() {
  const { pendingActions, scopeKey, epoch } = useAccountSecurityController();
  const scope = JSON.stringify([scopeKey, epoch, pendingActions]);
  const [question, setQuestion] = useState<{ scope: string; requestId: string } | null>(null);
  // What the user was asked about may have been done meanwhile.
  if (question && question.scope !== scope) setQuestion(null);
  return pendingActions.map((request) => (
    <PendingActionSection
      key={request.requestId}
      request={request}
      isAsked={question?.requestId === request.requestId}
      onAsk={() => setQuestion({ scope, requestId: request.requestId })}
      onClose={() => setQuestion(null)}
    />
  ));
}
