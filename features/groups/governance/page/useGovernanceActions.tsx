/*
 * Turns a press on a governance action into a confirmation, and the confirmation into a submit.
 * ask looks up the wording, picks the version that the change is meant for and opens the dialog;
 * on confirmation, submit gets that version and, for the actions that are signed, a supplier of
 * the proof. The page has to draw the returned dialogs, because both the confirmation and the
 * authorization appear there.
 */
import { useState } from 'react';
import {
  groupLifecycleActionEnabled,
  type ImGovernanceMutationAction,
} from '@/im/model/groups/governanceRecords';
import type { GovernanceProofSupplier } from '@/im/session/groups/groupGovernanceController';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { useNativeImConfirmation } from '../../../messaging-kit/useNativeImConfirmation';
import { useGovernanceAuthorization } from '../../useGovernanceAuthorization';

/**
 * Starting a transfer and closing a group are excluded, so they can't be asked through this hook.
 */
export type AskedAction = Exclude<ImGovernanceMutationAction, 'transfer_create' | 'group_close'>;

interface Question {
  readonly title: MessageKey;
  readonly message: MessageKey;
  readonly destructive?: boolean;
  /** It is about the current operation, not about the group. */
  readonly ofOperation?: boolean;
}

/**
 * The Record type demands an entry for each AskedAction, so a new action doesn't compile before it
 * has its question. The title serves as the heading and as the label of the confirming button.
 */
const QUESTIONS: Readonly<Record<AskedAction, Question>> = {
  transfer_accept: {
    title: 'imGovernance.accept',
    message: 'imGovernance.acceptImpact',
    ofOperation: true,
  },
  reject: {
    title: 'imGovernance.reject',
    message: 'imGovernance.cancelImpact',
    destructive: true,
    ofOperation: true,
  },
  cancel: {
    title: 'imGovernance.cancel',
    message: 'imGovernance.cancelImpact',
    destructive: true,
    ofOperation: true,
  },
  group_restore: { title: 'imGovernance.restore', message: 'imGovernance.restoreImpact' },
  rejoin: { title: 'imGovernance.rejoin', message: 'imGovernance.rejoinImpact' },
  provider_finalization_reauthorize: {
    title: 'imGovernance.reauthorizeProviderFinalization',
    message: 'imGovernance.reauthorizeProviderFinalizationImpact',
    destructive: true,
    ofOperation: true,
  },
};

/** Asks before a change of the group's life, has it signed where it must be, and sends it. */
export function useGovernanceActions(groupId: string, controller: ImGroupGovernanceController) {
  const t = useT();
  const { state, submit, requireCurrent } = controller;
  const { authorize, authorizeProviderFinalization, dialog } = useGovernanceAuthorization(
    groupId,
    requireCurrent,
  );
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  const operation = state?.operation;
  /** A question goes with the plan that it is about: its answer would count for the next one. */
  const [askedAbout, setAskedAbout] = useState<string>();

  // Returns a function instead of a proof, so that nothing is signed until the supplier is called
  // with the input. Undefined means that the action goes out unsigned.
  const proofFor = (action: AskedAction): GovernanceProofSupplier | undefined => {
    const operationId = operation?.operationId ?? '';
    switch (action) {
      case 'transfer_accept':
        return (input) => authorize(action, input, operationId);
      case 'group_restore':
        return (input) => authorize(action, input);
      case 'provider_finalization_reauthorize':
        return ({ expectedVersion }) => authorizeProviderFinalization(operationId, expectedVersion);
      default:
        return undefined;
    }
  };

  return {
    ask: (action: AskedAction) => {
      const { title, message, destructive = false, ofOperation = false } = QUESTIONS[action];
      // Pins the change to what the user was asked about. With an operation at version 3 in a
      // group at version 8, 'cancel' expects 3 and 'group_restore' expects 8.
      const expectedVersion = ofOperation ? operation?.version : state?.version;
      const isOpen = groupLifecycleActionEnabled(action, operation?.kind);
      // Covers 'cancel' without an operation as well: there is no version then, and no dialog
      // opens.
      if (!isOpen || expectedVersion === undefined) return;
      // Set for questions about the group too. Without an operation it is undefined, which equals
      // the missing id in the check below, so such a question still shows.
      setAskedAbout(operation?.operationId);
      showNativeImConfirmation({
        title: t(title),
        message: t(message),
        cancelLabel: t('common.cancel'),
        confirmLabel: t(title),
        destructive,
        // The version and the proof supplier stem from the render in which the question was asked,
        // not from the state at the time of the answer.
        onConfirm: () => void submit(action, undefined, proofFor(action), expectedVersion),
      });
    },
    /** To be drawn by the page. */
    dialogs: (
      <>
        {dialog}
        {askedAbout === operation?.operationId ? confirmationDialog : null}
      </>
    ),
  };
}
