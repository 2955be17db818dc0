import '@/ui/i18n/messages/communityForms';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { CommunityNotice } from '../../groups/CommunityNotice';

interface RevisionConflictProps {
  /** Saving failed because somebody else was faster. */
  hasConflict: boolean;
  /** What the others made of it, line by line, once that was read. */
  newer: readonly string[] | null;
  onReview: () => void;
  /** Without it, the user may not write over the newer version. */
  onKeep?: () => void;
}

/** Lets the user look at somebody else's change before their own replaces it. */
export function RevisionConflict({ hasConflict, newer, onReview, onKeep }: RevisionConflictProps) {
  const t = useT();
  return (
    <>
      {hasConflict ? (
        <AppButton variant="outline" text={t('community.reviewRevision')} onPress={onReview} />
      ) : null}
      {newer ? <CommunityNotice message={newer.filter(Boolean).join('\n')} /> : null}
      {newer && onKeep ? (
        <AppButton variant="outline" text={t('community.keepDraftRebase')} onPress={onKeep} />
      ) : null}
    </>
  );
}
