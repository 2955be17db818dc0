import '@/ui/i18n/messages/governance';
import type { ReactNode } from 'react';
import type {
  ImGovernanceMutationInput,
  ImGovernanceProof,
} from '@/im/model/groups/governanceRecords';
import {
  imGovernanceParametersHash,
  requestImGovernanceAuthorization,
  requestImProviderFinalizationAuthorization,
} from '@/im/requests/groups/governanceChallenges';
import { useT } from '@/ui/i18n/t';
import { useGovernanceIdentityAuthorization } from './useGovernanceIdentityAuthorization';

export interface GovernanceAuthorization {
  /** Has the user sign one action with exactly these parameters; on the hook's object where none is named. */
  readonly authorize: (
    action: string,
    parameters: Omit<ImGovernanceMutationInput, 'proof'>,
    objectId?: string,
  ) => Promise<ImGovernanceProof>;
  /** For a change of the group that its provider has to be asked for again. */
  readonly authorizeProviderFinalization: (
    operationId: string,
    expectedVersion: number,
  ) => Promise<ImGovernanceProof>;
  /** To be drawn by the screen that asks. */
  readonly dialog: ReactNode;
}

/** Has the user sign what changes a group's or channel's life. `requireCurrent` must stay the same function. */
export function useGovernanceAuthorization(
  objectId: string,
  requireCurrent: () => void,
): GovernanceAuthorization {
  const t = useT();
  const title = t('imGovernance.verifyTitle');
  const { authenticate, dialog } = useGovernanceIdentityAuthorization(
    objectId,
    requireCurrent,
    title,
  );
  return {
    authorize: (action, parameters, object = objectId) =>
      authenticate(async (context) => {
        const parametersHash = imGovernanceParametersHash(object, action, parameters);
        const request = { objectId: object, action, parametersHash };
        return requestImGovernanceAuthorization(request, context);
      }),
    authorizeProviderFinalization: (operationId, expectedVersion) =>
      authenticate((context) => {
        const request = { groupId: objectId, operationId, expectedVersion };
        return requestImProviderFinalizationAuthorization(request, context);
      }),
    dialog,
  };
}
