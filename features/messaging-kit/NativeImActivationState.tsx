/*
 * Turns the activation state held by the messaging session into a message with one button. The
 * gate is worked out anew on each render; without one nothing is drawn, otherwise a describer
 * picks the texts, their values and the button's label. The button calls the session's refresh,
 * and a changed activation state comes back through the same hook.
 */
import '@/ui/i18n/messages/messagingActivation';
import '@/ui/i18n/messages/messagingEntry';
import { captureError } from '@/api/log/captureError';
import { toNativeImActivationGate } from '@/im/session/activation';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useLanguage, useT } from '@/ui/i18n/t';
import { describeActivationGate } from './entry/describeActivationGate';
import { ImScreenState } from './ImScreenState';

/** What keeps the user out of messaging, and the way to the activation; nothing where nothing does. */
export function NativeImActivationState() {
  const { socialActivation, refresh } = useNativeImFields('socialActivation', 'refresh');
  const t = useT();
  const language = useLanguage();
  const gate = toNativeImActivationGate(socialActivation);
  if (!gate) return null;
  // The formatter is handed in, so the describer needn't know the language; times follow the app's
  // language and the device's time zone.
  const { titleKey, messageKey, values, actionKey } = describeActivationGate(gate, (time) =>
    new Date(time).toLocaleString(language, { dateStyle: 'medium', timeStyle: 'short' }),
  );
  const activate = () => {
    // Nothing awaits this promise, so a failure has to be caught here or it would go unhandled.
    refresh().catch((error: unknown) =>
      captureError(error, { operation: 'native_im_activation_refresh' }),
    );
  };
  return (
    <ImScreenState
      title={t(titleKey)}
      message={t(messageKey, values)}
      actionLabel={t(actionKey)}
      onRetry={activate}
    />
  );
}
