/*
 * Holds the state of the e-mail recovery page and does its work: load the status, send a code,
 * check it and hand the identity to completeRecovery. Requests pass through run, which lets one
 * proceed at a time and only while the page is active. Going to the background, leaving or
 * changing the wallet session raises the epoch, so that older work can no longer write its result.
 * What the user may do next is derived by describeEmailRecovery, not stored.
 */
import '@/ui/i18n/messages/messagingEmail';
import '@/ui/i18n/messages/messagingEmailErrors';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { subscribeWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { isAppLanguage } from '@/config/preferences';
import {
  getImEmailStatus,
  normalizeImEmail,
  requestImEmailCode,
  verifyImEmailCode,
} from '@/im/requests/emailIdentity';
import { emailIdentityErrorKey } from '@/im/requests/emailIdentityErrorKey';
import { createImIdentityScope, type ImIdentityScope } from '@/im/requests/identity';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { i18n } from '@/ui/i18n/i18n';
import type { AcceptRecoveredIdentity } from './acceptRecoveredIdentity';
import { describeEmailRecovery, type EmailRecoveryFacts } from './describeEmailRecovery';
import { narrowScope } from './narrowScope';

export interface NativeImEmailIdentity {
  readonly state: StoreApi<EmailRecoveryFacts>;
  /** While the user looks at the page. Gives the function that ends it. */
  readonly activate: () => () => void;
  readonly setEmail: (email: string) => void;
  readonly setCode: (code: string) => void;
  readonly reload: () => Promise<boolean>;
  readonly send: () => Promise<void>;
  readonly verify: () => Promise<void>;
  /** Goes on with the identity that the device has already; whether that worked. */
  readonly continueConnected: () => Promise<boolean>;
}

const START: EmailRecoveryFacts = {
  status: undefined,
  email: '',
  code: '',
  challenge: null,
  nextSendAt: 0,
  now: 0,
  busy: null,
  feedback: null,
  success: null,
};
const CODE_LENGTH = 6;

/** Brings a user back to their messaging identity by a code that is sent to its e-mail address. */
export function createNativeImEmailIdentity(
  completeRecovery: AcceptRecoveredIdentity,
): NativeImEmailIdentity {
  const state = createStore(() => ({ ...START, now: clock.now() }));
  const { getState, setState } = state;
  let isActive = false;
  /** Counts the visits and the wallet sessions; work that began under an earlier one has no effect. */
  let epoch = 0;

  /** One piece of work at a time; whether it got to its end. */
  async function run(
    busy: NonNullable<EmailRecoveryFacts['busy']>,
    work: (scope: ImIdentityScope) => Promise<void>,
  ): Promise<boolean> {
    // Nothing is awaited between this check and setting busy, so two calls in a row cannot both
    // get through. A refused call changes no state.
    if (!isActive || getState().busy) return false;
    const mine = epoch;
    const isCurrent = () => mine === epoch;
    setState(busy === 'load' ? { busy } : { busy, feedback: null });
    try {
      const scope = narrowScope(await createImIdentityScope(), isCurrent);
      scope.requireCurrent();
      await work(scope);
      scope.requireCurrent();
      setState({ busy: null });
      return true;
    } catch (error) {
      // For outdated work restart has cleared busy already, and a newer run may have set it again;
      // clearing it here would let a third one in.
      if (isCurrent()) setState({ busy: null });
      const key = isCurrent() ? emailIdentityErrorKey(error) : null;
      if (key) {
        captureError(error, { operation: 'native_im_email_recover' });
        setState({ feedback: { key, success: false } });
      }
      return false;
    }
  }

  const reload = () =>
    run('load', async (scope) => {
      const status = await getImEmailStatus(scope);
      const { feedback } = getState();
      // A success message outlives the reload, while an earlier error is dropped once the status
      // has loaded.
      setState({ status, feedback: feedback?.success ? feedback : null });
    });

  function restart(): void {
    // The order matters: the new epoch cuts off older work, and busy must be cleared before
    // reload, which run would otherwise refuse.
    epoch += 1;
    setState({ busy: null, now: clock.now() });
    if (isActive) void reload();
  }

  function setActive(next: boolean): void {
    // Every status but 'background' counts as active, so a move between two such statuses must not
    // restart and cut off work under way.
    if (next === isActive) return;
    isActive = next;
    restart();
  }

  return {
    state,
    reload,
    activate: () => {
      const ends = [
        appState.subscribe((status) => setActive(status !== 'background')),
        subscribeWalletCoreSessionScope(() => {
          // A new session forgets everything, the typed address and the cooldown included. START
          // also sets now to 0, which restart puts right.
          setState(START);
          restart();
        }),
      ];
      const timer = setInterval(() => setState({ now: clock.now() }), 1000);
      setActive(appState.current() !== 'background');
      return () => {
        clearInterval(timer);
        for (const end of ends) end();
        // Besides stopping the timer and subscriptions, leaving must raise the epoch, or a request
        // still under way could finish the recovery.
        setActive(false);
      };
    },
    setEmail: (email) => {
      // nextSendAt is left as it is, so changing the address does not shorten the wait for another
      // code.
      if (!getState().busy) setState({ email, code: '', challenge: null, feedback: null });
    },
    setCode: (text) => {
      // Separators go before the cut, so they take no digit's place: '123 4567' becomes '123456'.
      const code = text.replace(/\D/g, '').slice(0, CODE_LENGTH);
      if (!getState().busy) setState({ code });
    },
    send: async () => {
      if (!describeEmailRecovery(getState()).canSend) return;
      await run('send', async (scope) => {
        const email = normalizeImEmail(getState().email);
        const locale = isAppLanguage(i18n.language) ? i18n.language : 'en';
        const challenge = await requestImEmailCode({ email, locale }, scope);
        const now = clock.now();
        // At now = 5000 with 60 seconds to wait, nextSendAt is 65000 and the cooldown shows 60.
        // Storing now along with it matters: a tick left at 4200 would give 60.8, rounded up to
        // 61.
        const nextSendAt = now + challenge.resendAfterSeconds * 1000;
        const feedback = { key: 'social.emailSent', success: true } as const;
        setState({ email, code: '', challenge, nextSendAt, now, feedback });
      });
    },
    verify: async () => {
      const { challenge, code } = getState();
      if (!challenge || !describeEmailRecovery(getState()).canVerify) return;
      await run('verify', async (scope) => {
        const success = await verifyImEmailCode(challenge.challengeId, code, scope);
        await completeRecovery(scope, success.socialUid);
        // The user may have left while completeRecovery ran; without this check the old visit
        // would still show its success.
        scope.requireCurrent();
        const feedback = { key: 'social.emailRecovered', success: true } as const;
        setState({ success, code: '', challenge: null, feedback });
      });
    },
    continueConnected: async () => {
      const socialUid = getState().status?.socialUid;
      if (!socialUid) return false;
      return run('verify', (scope) => completeRecovery(scope, socialUid));
    },
  };
}
