/*
 * Bridges the payment code, which awaits a promise, and the page, which shows a quote and calls
 * back on button presses. Asking puts the quote into the store and holds one open question;
 * authorizing or entering a credential resolves it, while a refusal or the deadline rejects it.
 * However it ends, the quote leaves the store again.
 */
import type { StoreApi } from 'zustand/vanilla';
import { clock } from '@/platform/clock/clock';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import type { CardPaymentPorts } from '../payment/cardPaymentPorts';
import type { UCardActions } from './ucardController';
import type { UCardState } from './ucardState';

export interface PaymentConsent extends Pick<UCardActions, 'authorize' | 'submitCredential'> {
  ask: CardPaymentPorts['askForConsent'];
  /** Ends the question, if there is one. */
  refuse: (code: string) => void;
}

interface Question {
  answer: Promise<PaymentAuthentication>;
  resolve: (authentication: PaymentAuthentication) => void;
  reject: (error: Error) => void;
}

/** Shows the holder a quote, and waits for the word and the credential. */
export function createPaymentConsent(store: StoreApi<UCardState>): PaymentConsent {
  let pending: Question | null = null;

  return {
    ask: async (quote, kind, until) => {
      const question = openQuestion();
      pending = question;
      store.setState({ quote, credentialKind: kind, credentialOpen: false });
      // The deadline is on the monotonic clock: with `until` 5000 and now 4200 the quote lasts 800
      // ms, and one already past ends at once.
      const timer = setTimeout(
        () => question.reject(new Error('BOX_PAYMENT_QUOTE_CHANGED')),
        Math.max(0, until - clock.monotonicNow()),
      );
      try {
        return await question.answer;
      } finally {
        clearTimeout(timer);
        // A newer question may have taken over meanwhile; its quote must not be wiped by the end
        // of this one.
        if (pending === question) {
          pending = null;
          store.setState({ quote: null, credentialKind: null, credentialOpen: false });
        }
      }
    },
    authorize: () => {
      const { credentialKind: kind } = store.getState();
      if (!pending || !kind) return;
      // Biometrics need no typed credential, so the word alone answers; other kinds first open the
      // input.
      if (kind === 'biometrics') pending.resolve({ kind });
      else store.setState({ credentialOpen: true });
    },
    submitCredential: (credential) => {
      const { credentialKind: kind } = store.getState();
      if (kind === 'pin' || kind === 'password') pending?.resolve({ kind, credential });
    },
    refuse: (code) => pending?.reject(new Error(code)),
  };
}

function openQuestion(): Question {
  // Placeholders for the type checker; a promise runs its executor at once, so both are replaced
  // before the return.
  let resolve: Question['resolve'] = () => {};
  let reject: Question['reject'] = () => {};
  const answer = new Promise<PaymentAuthentication>((onResolve, onReject) => {
    resolve = onResolve;
    reject = onReject;
  });
  return { answer, resolve, reject };
}
