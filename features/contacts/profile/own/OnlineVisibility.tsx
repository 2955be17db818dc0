/*
 * Draws one switch over the value that useNativeImPrivatePrivacy supplies and updates. An error
 * shows below it with a retry that loads the value again and doesn't repeat the change.
 */
import '@/ui/i18n/messages/onlineVisibility';
import { useNativeImPrivatePrivacy } from '@/im/session/contacts/useNativeImPrivatePrivacy';
import { useT } from '@/ui/i18n/t';
import { ImInlineNotice } from '../../../messaging-kit/ImInlineNotice';
import { ImSettingsSection } from '../../../messaging-kit/ImSettingsSection';
import { ImSettingsToggle } from '../../../messaging-kit/ImSettingsToggle';

/** Whether others see that the user is online, where the service offers that. */
export function OnlineVisibility() {
  const t = useT();
  // Without a value the switch shows off and can't be pressed, since only an exact true counts as
  // on.
  const { supported, value, busy, error, reload, update } = useNativeImPrivatePrivacy();
  // Without support the whole section is left out, not just disabled.
  if (!supported) return null;
  return (
    <ImSettingsSection>
      <ImSettingsToggle
        last
        label={t('social.privateOnlineStatus')}
        description={t('social.privateOnlineStatusDescription')}
        value={value?.onlineVisible === true}
        disabled={busy || !value}
        onValueChange={(isVisible) => void update('onlineVisible', isVisible)}
      />
      {error ? <ImInlineNotice message={error} onRetry={() => void reload()} /> : null}
    </ImSettingsSection>
  );
}
