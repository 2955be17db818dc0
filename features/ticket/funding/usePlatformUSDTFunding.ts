/*
 * Joins the session, the selected wallet, the balances and the transfer machine into one
 * controller for the funding screens. `submit` has the machine prepare a transfer; if that ends in
 * the phase 'authorize', `authorize` either signs by biometrics or opens the credential dialog,
 * whose answer comes back through `submitCredential`. The machine's state is passed on as it is,
 * except that a refused session is kept here and shown in its place while the machine is idle.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffectEvent, useState } from 'react';
import { isAuthError } from '@/api/wallet-core/errors';
import { usePlatformWinddown } from '@/frame/winddown/usePlatformWinddown';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { useEvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { privateTicketKey } from '../shared/ticketKeys';
import { useCredentialKind } from '../shared/useCredentialKind';
import { useTicketMachine } from '../shared/useTicketMachine';
import { createFundingTransfer, initialFundingTransfer } from './createFundingTransfer';
import type { PlatformUSDTFundingDirection } from './deposit/platformUSDTFundingRecords';
import { fundingOutcomeKey } from './fundingOutcomeKey';
import type { PlatformUSDTFundingIntent } from './platformUSDTFundingIntentStore';
import { useFundingBalances } from './useFundingBalances';
import { waitsForEarlierPayment } from './waitsForEarlierDeposit';

export type PlatformUSDTFundingController = ReturnType<typeof usePlatformUSDTFunding>;

/** Moves USDT between the selected wallet and the platform account of the user who is signed in. */
export function usePlatformUSDTFunding(funds: TicketFunds) {
  const { baseUrl, session } = funds;
  const { selectedWallet, selectedAccount } = useSelectedAccount();
  const { platformBlocked, requirePlatformAccess } = usePlatformWinddown();
  const queryClient = useQueryClient();
  const recovery = useEvmSendRecovery();
  const credentialKind = useCredentialKind();
  const { preview, onchainBalance, refreshBalances } = useFundingBalances(funds, !platformBlocked);
  // Only the wish to ask. The dialog also needs an enabled controller and the phase 'authorize',
  // so it closes by itself when the phase moves on.
  const [isAsking, ask] = useState(false);
  /** The service refused the session: its renewal brings a new machine, which knows nothing of it. */
  const [sessionError, setSessionError] = useState<unknown>(null);

  // The key without a further part is the prefix of the ticket queries of these funds, so balances
  // and records are both read again.
  const refreshAll = useEffectEvent(() => {
    void queryClient.invalidateQueries({ queryKey: privateTicketKey(funds) });
  });
  const { state, machine } = useTicketMachine({
    funds,
    action: 'fundingSubmit',
    initial: initialFundingTransfer,
    // The access token is taken out of the context because it belongs to the mover. Without a
    // session, a wallet or an account there is no mover.
    create: ({ accessToken, ...context }) =>
      createFundingTransfer({
        ...context,
        mover:
          session && selectedWallet && selectedAccount
            ? {
                baseUrl,
                accessToken,
                userId: session.userId,
                address: session.address,
                walletId: selectedWallet.id,
                accountId: selectedAccount.id,
              }
            : null,
        requirePlatformAccess,
        beforeSend: recovery.beforeSend,
        // An auth error is kept here as well as handed on, so that it outlives the machine that
        // met it.
        onError: (error) => {
          if (isAuthError(error)) setSessionError(error);
          context.onError(error);
        },
        onMoved: (record, isLeft) => {
          refreshAll();
          if (isLeft) showToast({ message: t(fundingOutcomeKey(record)) });
        },
      }),
    inBackground: 'keep',
  });
  const { phase } = state;
  const enabled = machine !== null && !platformBlocked;

  /** Lets the owner sign the deposit that is prepared. */
  const authorize = () => {
    // Asks the store and not the rendered `phase`: `submit` calls this right after its await, when
    // the phase in this closure is still that of the earlier render.
    if (machine?.store.getState().phase !== 'authorize') return;
    if (credentialKind === 'biometrics') void machine.authorize({ kind: credentialKind });
    else if (credentialKind) ask(true);
  };

  // The override has to follow `...state`, or the idle phase would win over the session error.
  return {
    ...state,
    ...(phase === 'idle' && sessionError ? { phase: 'error' as const, error: sessionError } : null),
    preview,
    onchainBalance,
    refreshBalances,
    recovery,
    credentialKind,
    credentialOpen: isAsking && enabled && phase === 'authorize',
    enabled,
    busy: phase === 'preparing' || phase === 'submitting',
    authorize,
    submit: async (
      direction: PlatformUSDTFundingDirection,
      amount: string,
      resumed: PlatformUSDTFundingIntent | null,
    ) => {
      if (!enabled) return;
      setSessionError(null);
      const depositChainId = preview.data?.chainId ?? '';
      await machine.submit({ direction, amount, resumed, depositChainId });
      // The page names the way on; the recovery's dialog, which knows neither deposits nor purchases, would name another.
      if (waitsForEarlierPayment(machine.store.getState())) recovery.dismissError();
      // Does nothing unless the preparation ended in 'authorize', so a failed or finished transfer
      // asks for no credential.
      authorize();
    },
    submitCredential: (credential: string) => {
      ask(false);
      if (credentialKind === 'pin' || credentialKind === 'password') {
        void machine?.authorize({ kind: credentialKind, credential });
      }
    },
    dismissCredential: () => ask(false),
    reset: () => {
      ask(false);
      setSessionError(null);
      machine?.reset();
    },
  };
}
