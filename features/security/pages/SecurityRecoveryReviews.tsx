import '@/ui/i18n/messages/accountSecurity';
import { useState } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { actionScopeKey } from '../kit/actionScopeKey';
import { SecurityNote } from '../kit/SecurityNote';
import { SecuritySection } from '../kit/SecuritySection';
import { useAccountSecurityController } from '../useAccountSecurityController';
import { RecoveryDecision } from './RecoveryDecision';
import { RecoveryRequests } from './RecoveryRequests';
import { recoveryKey } from './recoveryKey';

/** For accounts that decide on the recoveries of others. */
export function SecurityRecoveryReviews() {
  const controller = useAccountSecurityController();
  if (!controller.overview?.canReviewRecovery) return null;
  // What was begun in one state of the reviewer's account must not be finished in another.
  return <Reviews key={actionScopeKey(controller)} />;
}

function Reviews() {
  const t = useT();
  const { recoveryReviews, loading, busy, loadRecoveryReviews } = useAccountSecurityController();
  const [isListShown, setListShown] = useState(false);
  const [draft, setDraft] = useState({ key: '', reason: '', evidenceRef: '' });
  const selected = recoveryReviews.items.find((review) => recoveryKey(review) === draft.key);
  const showList = () => {
    setListShown(true);
    void loadRecoveryReviews();
  };
  return (
    <SecuritySection title={t('accountSecurity.reviewTitle')}>
      <SecurityNote>{t('accountSecurity.reviewWarning')}</SecurityNote>
      <AppButton
        variant="outline"
        text={t('accountSecurity.reviewList')}
        disabled={loading || busy}
        onPress={showList}
      />
      {isListShown ? (
        <RecoveryRequests
          onSelect={(review) => setDraft({ key: recoveryKey(review), reason: '', evidenceRef: '' })}
        />
      ) : null}
      {selected ? (
        <RecoveryDecision
          review={selected}
          draft={draft}
          onChange={(change) => setDraft({ ...draft, ...change })}
        />
      ) : null}
    </SecuritySection>
  );
}
