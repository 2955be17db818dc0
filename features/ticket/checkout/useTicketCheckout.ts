/*
 * Joins the checkout's state machine to React: it creates the machine with the payer's data, reads
 * the catalogue, and hands the page one object with state and actions. The machine's state drives
 * everything, while the order on show may be the last known one. From a quote, the buyer goes
 * through the summary and, unless biometrics are used, a credential, and only then is `pay`
 * called. Until there is a machine, the actions that need it do nothing.
 */
import { useEffect, useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { clock } from '@/platform/clock/clock';
import { useLookAgain } from '@/ui/navigation/useLookAgain';
import { usePaymentBeingSent } from '@/wallet/order-payments/usePaymentBeingSent';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { privateTicketKey } from '../shared/ticketKeys';
import { ticketOwner } from '../shared/ticketOwner';
import { useCredentialKind } from '../shared/useCredentialKind';
import { useTicketMachine } from '../shared/useTicketMachine';
import { useTicketRead } from '../shared/useTicketRead';
import { boxCheckoutPorts } from './boxCheckoutPorts';
import { initialBoxCheckout, isReadFailed } from './boxCheckoutState';
import type { BoxSaleTierName } from './boxSale';
import { fetchBoxSaleCatalog } from './boxSaleClient';
import { createBoxCheckout } from './createBoxCheckout';
import { useKnownCheckout } from './useKnownCheckout';

export type TicketCheckoutController = ReturnType<typeof useTicketCheckout>;

/** The purchase of the user who is signed in, and what the sale offers. */
export function useTicketCheckout(funds: TicketFunds) {
  const { baseUrl, session } = funds;
  const { selectedWallet, selectedAccount } = useSelectedAccount();
  const credentialKind = useCredentialKind();
  const isSending = usePaymentBeingSent(session ? ticketOwner(baseUrl, session) : undefined);
  const { state, machine } = useTicketMachine({
    funds,
    action: 'boxCheckout',
    initial: initialBoxCheckout,
    // The access token goes only to the ports, and the rest of the context to the checkout itself.
    create: ({ accessToken, ...context }) => {
      const payer = {
        baseUrl,
        accessToken,
        userId: session?.userId ?? '',
        address: session?.address ?? '',
        walletId: selectedWallet?.id ?? '',
        accountId: selectedAccount?.id ?? '',
      };
      return createBoxCheckout({
        ...context,
        openPorts: (requireCurrent) => boxCheckoutPorts({ ...payer, requireCurrent }),
      });
    },
    inBackground: 'dispose',
  });
  const { phase, quote } = state;

  /** What the buyer is asked on the way from the quote to the payment. */
  const [question, ask] = useState<'summary' | 'credential' | null>(null);
  // Set during render, so React renders again before anything is shown, and no question outlives
  // the 'confirm' phase.
  if (question && phase !== 'confirm') ask(null);

  useEffect(() => {
    if (!machine || !quote) return;
    // `expiresAt` is on the monotonic clock, which changes to the device's time don't move. With
    // 95000 as expiry and 35000 now, the timer runs for 60000 ms; a quote that is already past
    // gives a negative delay and restores at once.
    const left = quote.expiresAt - clock.monotonicNow();
    const timer = setTimeout(() => void machine.restore(), left);
    return () => clearTimeout(timer);
  }, [machine, quote]);

  useLookAgain(isReadFailed(state), async () => machine?.restoreWhenReadable());

  const catalog = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'box-catalog'),
    action: 'boxCatalogRead',
    read: (context) => fetchBoxSaleCatalog({ baseUrl, ...context }),
    // Only who may choose needs to know the offer; and it is read anew for each choice.
    enabled: phase === 'idle',
  });

  // Only for display and for cancelling. The effects above use `state`, which holds just what the
  // current step has read.
  const known = useKnownCheckout(state);
  return {
    ...known,
    busy: machine === null || phase === 'loading' || phase === 'working',
    /** Also by a page that was left. */
    isSending,
    catalog,
    credentialKind,
    question,
    ask,
    create: (saleTier: BoxSaleTierName, quantity: number) =>
      void machine?.create(saleTier, quantity),
    prepare: () => void machine?.prepare(),
    recover: () => void machine?.restore(),
    resume: () => void machine?.resume(),
    // Passes the order the buyer sees, which `state` may have dropped during a new read.
    cancelUnsigned: () => void machine?.cancelUnsigned(known.order),
    /** The buyer agrees to the summary. */
    authorize: () => {
      // Biometrics need no input, so payment starts here. A PIN or password is asked for first and
      // arrives through `submitCredential`; while the kind is unknown, nothing happens.
      if (credentialKind === 'biometrics') void machine?.pay({ kind: credentialKind });
      else if (credentialKind) ask('credential');
    },
    submitCredential: (credential: string) => {
      // Narrows the kind to those that come with a typed credential, as `pay` expects the two
      // together.
      if (credentialKind === 'pin' || credentialKind === 'password') {
        void machine?.pay({ kind: credentialKind, credential });
      }
    },
  };
}
