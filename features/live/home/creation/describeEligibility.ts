/*
 * Turns the form and the known facts into what the page shows about permission, and whether the
 * form can be sent. It is a pure function, so call it again whenever either changes.
 */
import { liveCreateCategoryReady, liveCreateEligible } from '@/im/model/live/liveCreation';
import type { LiveEligibility } from '@/im/model/live/liveEligibility';
import type { LiveCreationFacts, LiveCreationForm } from '@/im/session/live/liveCreationForm';

export interface ShownEligibility {
  /** Of what is chosen now; null while nobody has told. */
  readonly record: LiveEligibility | null;
  readonly loading: boolean;
  readonly isEligible: boolean;
  readonly canSubmit: boolean;
}

/** Whether the user may make the room that the form describes. */
export function describeEligibility(
  form: LiveCreationForm,
  { groups, metadata, eligibility }: LiveCreationFacts,
): ShownEligibility {
  const { personal, groups: groupEligibility } = eligibility;
  const { roomType, sourceGroupIds, categoryId } = form;
  // The first chosen group stands for the room's record; the others reach the check below through
  // `groupEligibility`.
  const ofGroup = groupEligibility.get(sourceGroupIds[0] ?? '') ?? null;
  const record = roomType === 'group' ? ofGroup : personal;
  // A record at hand ends the waiting, even if other answers are still under way.
  const loading = record === null && eligibility.loading;
  // The capabilities come from the personal record for a group room too.
  const isEligible = liveCreateEligible({
    ...form,
    groups,
    eligibility: record,
    groupEligibility,
    capabilities: personal?.capabilities,
  });
  const canSubmit = !loading && isEligible && liveCreateCategoryReady(metadata, categoryId);
  return { record, loading, isEligible, canSubmit };
}
