/*
 * Holds the state of a two-step form: an address on an allowed domain is sent a code, and the code
 * is then checked against the challenge that the sending returned. Whether a challenge is held
 * decides the step. Both requests go through one runner that lets a single one run at a time and
 * turns errors into a failure for display. A ticking clock drives the countdown and the expiry
 * shown, while the actions read the clock themselves before they start.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { captureError } from '@/api/log/captureError';
import { stillHolds } from '@/api/wallet-core/stillHolds';
import { isAppLanguage } from '@/config/preferences';
import { clock } from '@/platform/clock/clock';
import { useLanguage } from '@/ui/i18n/t';
import type { EmailVerificationScope } from '../launch/emailScope';
import {
  describeWalletEmailFailure,
  type EmailStage,
  type WalletEmailFailure,
} from './describeWalletEmailFailure';
import {
  type EmailChallenge,
  normalizePelvastraEmail,
  requestPelvastraEmailCode,
  verifyPelvastraEmailCode,
} from './emailVerificationApi';

export interface EmailVerificationProps {
  scope: EmailVerificationScope;
  /** Throws once the screen around the form no longer holds. */
  requireCurrent: () => void;
  /** Reads the state anew, also once the address is proven. */
  onReload: () => void;
  onRecover?: () => void;
  /** Goes on without an e-mail. */
  onSkip?: () => void;
}

/** The form by which a user proves an email address: the address first, then the code. */
export function useEmailVerification(props: EmailVerificationProps) {
  const { scope, requireCurrent, onReload } = props;
  const { allowedDomains } = scope;
  const language = useLanguage();
  const [address, setAddress] = useState('');
  const [chosenDomain, setChosenDomain] = useState<string | null>(null);
  const [sentEmail, setSentEmail] = useState('');
  const [code, setCode] = useState('');
  const [challenge, setChallenge] = useState<EmailChallenge | null>(null);
  const [resendAt, setResendAt] = useState(0);
  const [busy, setBusy] = useState<EmailStage | null>(null);
  const [failure, setFailure] = useState<WalletEmailFailure | null>(null);
  const now = useTicks(challenge !== null, resendAt);
  // A ref and not the busy state, because a second tap can come before the next render shows busy.
  const isRunning = useRef(false);
  const isShown = useIsShown();

  // A whole address may be typed or pasted: its own domain counts then.
  const [name = '', ...typedDomain] = address.trim().split('@');
  const wanted = typedDomain.length ? typedDomain.join('@').toLowerCase() : chosenDomain;
  const domain = allowedDomains.find((offered) => offered === wanted) ?? null;
  const email = domain && normalizePelvastraEmail(`${name}@${domain}`);
  // Rounded up, so 1 ms left still shows 1 and sending opens only when the wait is over.
  const countdown = Math.max(0, Math.ceil((resendAt - now) / 1000));
  const isExpired = challenge !== null && Date.parse(challenge.expiresAt) <= now;
  // A failure with another action than retry blocks both send and verify until something on the
  // form is changed.
  const pendingAction = failure && failure.action !== 'retry' ? failure.action : null;

  const run = async (stage: EmailStage, work: () => Promise<void>) => {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(stage);
    setFailure(null);
    try {
      requireCurrent();
      await work();
    } catch (error) {
      // Once the form is gone or its screen no longer holds, the error is dropped unreported; the
      // finally block still frees the runner.
      if (!isShown.current || !stillHolds(requireCurrent)) return;
      const described = describeWalletEmailFailure(error, stage);
      if (described.action !== 'retry') setCode('');
      if (described.unexpected) {
        captureError(new Error('WALLET_EMAIL_RESULT_UNKNOWN', { cause: error }), {
          operation: `wallet_email_${stage}`,
          requestId: described.reference,
        });
      }
      setFailure(described);
    } finally {
      isRunning.current = false;
      setBusy(null);
    }
  };

  return {
    address,
    domain,
    domains: allowedDomains,
    sentEmail,
    code,
    stage: challenge ? ('code' as const) : ('address' as const),
    busy,
    failure,
    pendingAction,
    countdown,
    isExpired,
    canSend: email !== null && countdown === 0,
    canVerify: !isExpired && code.length === 6,

    changeAddress: (text: string) => {
      setAddress(text);
      setFailure(null);
    },
    chooseDomain: (next: string) => {
      setAddress(name);
      setChosenDomain(next);
      setFailure(null);
    },
    changeCode: (text: string) => {
      setCode(text.replace(/\D/g, ''));
      setFailure(null);
    },
    send: () => {
      // Reads the clock anew, since the ticking time can lag by about a second.
      if (!email || pendingAction || clock.now() < resendAt) return;
      Keyboard.dismiss();
      void run('send', async () => {
        const chosen = isAppLanguage(language) ? language : 'en';
        const sent = await requestPelvastraEmailCode(scope, email, chosen, requireCurrent);
        setSentEmail(email);
        setCode('');
        setChallenge(sent);
        setResendAt(clock.now() + sent.resendAfterSeconds * 1000);
      });
    },
    verify: () => {
      if (!challenge || pendingAction || Date.parse(challenge.expiresAt) <= clock.now()) return;
      void run('verify', async () => {
        await verifyPelvastraEmailCode(scope, challenge.challengeId, code, requireCurrent);
        if (isShown.current) onReload();
      });
    },
    changeEmail: () => {
      // Leaves resendAt alone, so another address has to wait out the same countdown.
      setChallenge(null);
      setCode('');
      setFailure(null);
    },
  };
}

export type EmailVerification = ReturnType<typeof useEmailVerification>;

/** The time each second, while something on the form runs out. */
function useTicks(hasChallenge: boolean, resendAt: number): number {
  const [now, setNow] = useState(clock.now);
  // Goes on as long as a challenge is held, expired or not; without one it stops with the first
  // tick at or past resendAt.
  const isTicking = hasChallenge || resendAt > now;
  useEffect(() => {
    if (!isTicking) return;
    const tick = () => setNow(clock.now());
    // The time may be old after a pause in ticking, so it is brought up to date at once and not
    // after a second.
    const first = setTimeout(tick, 0);
    const timer = setInterval(tick, 1000);
    return () => {
      clearTimeout(first);
      clearInterval(timer);
    };
  }, [isTicking]);
  return now;
}

function useIsShown() {
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  return isShown;
}
