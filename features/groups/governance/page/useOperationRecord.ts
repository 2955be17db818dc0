/*
 * Reads a single operation by its id when neither the current nor the last operation of the
 * controller has that id. The result is kept together with the id it was read for, and retry reads
 * again by raising a counter that the effect depends on.
 */
import { useEffect, useState } from 'react';
import type { ImGovernanceOperation } from '@/im/model/groups/governanceRecords';
import { getImGovernanceOperation } from '@/im/requests/groups/governance';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';

interface Lookup {
  readonly operationId: string;
  /** Absent where it can't be read. */
  readonly record?: ImGovernanceOperation;
}

/** The operation that the page was opened for, where that isn't shown as the current or the last one. */
export function useOperationRecord(
  groupId: string,
  operationId: string | undefined,
  { state, lastOperation, requireCurrent }: ImGroupGovernanceController,
) {
  const [lookup, setLookup] = useState<Lookup | null>(null);
  const [attempt, setAttempt] = useState(0);
  const isShown = [state?.operation, lastOperation].some((one) => one?.operationId === operationId);
  // Before the state is there, it can't be told whether the operation is already shown, so nothing
  // is read yet.
  const wanted = state && !isShown ? operationId : undefined;

  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt reads anew
  useEffect(() => {
    setLookup(null);
    if (!wanted) return;
    let isWanted = true;
    const take = (record?: ImGovernanceOperation) => {
      if (isWanted) setLookup({ operationId: wanted, record });
    };
    getImGovernanceOperation(groupId, wanted)
      .then((record) => {
        // If this throws, the record just read is dropped and the catch records a failed lookup.
        requireCurrent();
        take(record);
      })
      .catch(() => take());
    // An answer that comes after the id has changed or the page has gone is ignored.
    return () => {
      isWanted = false;
    };
  }, [groupId, wanted, requireCurrent, attempt]);

  // Right after a change of id, the old lookup is still in the state for one render, as the effect
  // clears it only afterwards. Comparing the ids keeps it from showing.
  const shown = lookup?.operationId === wanted ? lookup : null;
  return {
    record: shown?.record,
    hasFailed: shown !== null && !shown.record,
    retry: () => setAttempt(attempt + 1),
  };
}
