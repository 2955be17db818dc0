import type { MessageKey } from '@/ui/i18n/messageKeys';
import { CommunityError } from '../../groups/CommunityError';
import { CommunityLoading } from '../../groups/CommunityLoading';
import { CommunityNotice } from '../../groups/CommunityNotice';

interface FormGateStateProps {
  error: MessageKey | null;
  refresh: () => void;
  /** What is said to those who may not use the form; null until that is known. */
  refusal: string | null;
}

/** Stands in place of a form that nobody may use, or not yet. */
export function FormGateState({ error, refresh, refusal }: FormGateStateProps) {
  return (
    <>
      <CommunityError error={error} retry={refresh} />
      {refusal ? <CommunityNotice message={refusal} /> : null}
      {refusal || error ? null : <CommunityLoading />}
    </>
  );
}
