import { useFocusEffect, useIsFocused } from 'expo-router';
import { useCallback, useLayoutEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { useStore } from 'zustand';
import { useTaskManager } from '@/payments/sent/useTaskManager';
import { goHome } from '@/ui/navigation/goHome';
import { useDismissRequests } from '@/ui/toolkit/layers/useDismissRequests';
import { authorizeByBiometrics } from './authorizeByBiometrics';
import { createConfirmFlow } from './confirmFlow';
import type { ConfirmFlowInput, ConfirmFlowState } from './confirmFlowState';
import { confirmTransfer } from './confirmTransfer';
import { useTransferInFlight } from './transferInFlight';

export interface TokenSendConfirmFlow extends Omit<ConfirmFlowState, 'isConfirmPhase'> {
  /** A transfer is being sent: nothing can stop it, and no other one starts. */
  isSubmitting: boolean;
  /** The confirmation step takes the place of the form. */
  isConfirmStep: boolean;
  /** The form's confirm button. */
  handleConfirmTransfer: () => void;
  /** The confirmation step's confirm button. */
  handleConfirmFromStep: () => void;
  /** Goes on in spite of a high risk. */
  handleConfirmActionSheet: () => void;
  /** Back to the form, by whichever way. */
  handleCancelConfirmSheet: () => void;
  handleConfirmPassword: (password: string) => void;
  closePasswordModal: () => void;
  setPasswordErrorMessage: (message: string) => void;
  setShowBackupGate: (isOpen: boolean) => void;
  setHighRiskConfirmOpen: (isOpen: boolean) => void;
}

/** Takes the send screen from a valid form to a sent transfer. */
export function useTokenSendConfirmFlow(input: ConfirmFlowInput): TokenSendConfirmFlow {
  const { enqueueTask } = useTaskManager();
  const [flow] = useState(() =>
    createConfirmFlow(input, {
      authorize: authorizeByBiometrics,
      submit: (transfer, credential, onBeforeSubmit) =>
        confirmTransfer(transfer, credential, { onBeforeSubmit, enqueueTask }),
      leave: goHome,
    }),
  );
  const { isConfirmPhase, ...state } = useStore(flow.state);
  const { isSubmitting } = useTransferInFlight();
  const isConfirmStep = isConfirmPhase && !state.securityAnalysisLoading;
  const isFocused = useIsFocused();
  const isCovered = state.isPasswordModalOpen || state.highRiskConfirmOpen;

  useLayoutEffect(() => flow.update(input));
  useFocusEffect(useCallback(() => flow.enterScreen(), [flow]));
  useDismissRequests(isConfirmStep && isFocused && !isCovered, flow.cancel);

  return {
    ...state,
    isSubmitting,
    isConfirmStep,
    handleConfirmTransfer: () => {
      Keyboard.dismiss();
      void flow.confirmForm();
    },
    handleConfirmFromStep: flow.confirmStep,
    handleConfirmActionSheet: () => void flow.authorize(),
    handleCancelConfirmSheet: flow.cancel,
    handleConfirmPassword: (password) => void flow.submitPassword(password),
    closePasswordModal: flow.dropAttempt,
    setPasswordErrorMessage: (passwordErrorMessage) =>
      flow.state.setState({ passwordErrorMessage }),
    setShowBackupGate: (showBackupGate) => flow.state.setState({ showBackupGate }),
    setHighRiskConfirmOpen: (highRiskConfirmOpen) => flow.state.setState({ highRiskConfirmOpen }),
  };
}
