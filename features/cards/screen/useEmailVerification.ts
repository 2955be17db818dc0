/*
 * Holds the address and the code of the form, sends codes and registers through the controller,
 * and tells the caller when an identity appears after a save. Waiting is measured on the monotonic
 * clock: `sendCode` sets `retryAt`, and the reading renewed each second drives the countdown and
 * `canSend`.
 */
import { useEffect, useRef, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { isAppLanguage } from '@/config/preferences';
import { clock } from '@/platform/clock/clock';
import { useLanguage } from '@/ui/i18n/t';
import type { UCardController } from '../controller/ucardController';
import { ucardDisplayFailureReason } from '../records/failures';
import { registrationValid } from '../records/identity';
import { useClockReading } from './useClockReading';

const ADDRESS = /^\S+@\S+\.\S+$/;

type VerificationPorts = Pick<
  UCardController,
  'busy' | 'config' | 'identity' | 'register' | 'sendCode'
>;

/** The form by which a holder proves an email address; `onVerified` is told once it is registered. */
export function useEmailVerification(controller: VerificationPorts, onVerified: () => void) {
  const { busy, config, identity } = controller;
  const language = useLanguage();
  const reading = useClockReading();
  const [form, setForm] = useState({ email: '', emailCode: '' });
  const [sending, setSending] = useState<'idle' | 'sending' | 'sent'>('idle');
  const [error, setError] = useState<string | null>(null);
  const [retryAt, setRetryAt] = useState(0);

  // Tells an identity that follows this form's `save` from one that was already there. As a ref it
  // can change without a render.
  const isRegistering = useRef(false);
  // Runs after every render, as it has no dependency list. The flag is lowered before
  // `onVerified`, so renders caused by that call don't report again.
  useEffect(() => {
    if (!identity || !isRegistering.current) return;
    isRegistering.current = false;
    onVerified();
  });

  const sendCode = async () => {
    // Asks the clock itself, because `reading` can be about a second old.
    if (sending === 'sending' || clock.monotonicNow() < retryAt) return;
    setSending('sending');
    setError(null);
    try {
      const locale = isAppLanguage(language) ? language : 'en';
      const answer = await controller.sendCode('email', form.email.trim(), locale);
      // An answer of 60 seconds at clock 5,000 sets 65,000. At reading 5,400 there are 59.6
      // seconds left, shown as 60; rounding up keeps the countdown from reaching 0 early.
      setRetryAt(clock.monotonicNow() + answer.retryAfterSeconds * 1000);
      setSending('sent');
    } catch (failure) {
      captureError(failure, { module: 'ucard', action: 'emailVerification' });
      setError(ucardDisplayFailureReason(failure));
      setSending('idle');
    }
  };

  return {
    ...form,
    /** A code that was sent belongs to the address that it went to. */
    changeEmail: (email: string) => {
      setForm({ email, emailCode: '' });
      if (sending === 'sent') setSending('idle');
    },
    changeCode: (emailCode: string) => setForm({ ...form, emailCode }),
    sendCode,
    sending,
    error,
    secondsToWait: Math.max(0, Math.ceil((retryAt - reading) / 1000)),
    canSend:
      sending !== 'sending' &&
      !busy &&
      reading >= retryAt &&
      config?.verification.email === true &&
      ADDRESS.test(form.email),
    canSave: !busy && registrationValid(form),
    save: () => {
      // Has to be raised before `register` can bring an identity, or the effect would pass over
      // it.
      isRegistering.current = true;
      void controller.register({ ...form, email: form.email.trim() });
    },
  };
}
