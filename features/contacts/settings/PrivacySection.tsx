/*
 * Draws the privacy switches from a table and sends each change straight to `privacy.update`,
 * without a question. Where privacy isn't supported, nothing is drawn, not even its error.
 */
import type { PrivatePrivacyKey } from '@/im/session/contacts/privatePrivacy';
import type { NativeImPrivatePrivacy } from '@/im/session/contacts/useNativeImPrivatePrivacy';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { ImSettingsSection } from '../../messaging-kit/ImSettingsSection';
import { ImSettingsToggle } from '../../messaging-kit/ImSettingsToggle';
import { PageNotice } from './PageNotice';

interface PrivacySectionProps {
  privacy: NativeImPrivatePrivacy;
  /**
   * One lock for all the switches together.
   */
  disabled: boolean;
}

interface Switch {
  readonly key: PrivatePrivacyKey;
  readonly label: MessageKey;
  /**
   * Left out where the label is enough; the row then passes undefined on instead of translating.
   */
  readonly description?: MessageKey;
}

/**
 * The order here is the order on the page. 'typingIndicators' has to stay at the end, because the
 * row marked `last` is found by that key and not by its position.
 */
const SWITCHES: readonly Switch[] = [
  {
    key: 'readReceipts',
    label: 'social.privateReadReceipts',
    description: 'social.privateReadReceiptsDescription',
  },
  {
    key: 'onlineVisible',
    label: 'social.privateOnlineStatus',
    description: 'social.privateOnlineStatusDescription',
  },
  { key: 'typingIndicators', label: 'social.privateTypingStatus' },
];

/** What the user lets others see, in all private chats. */
export function PrivacySection({ privacy, disabled }: PrivacySectionProps) {
  const t = useT();
  // Stands after `useT`, since hooks must run in the same order on every render.
  if (!privacy.supported) return null;
  return (
    <>
      <ImSettingsSection>
        {SWITCHES.map(({ key, label, description }) => (
          <ImSettingsToggle
            key={key}
            label={t(label)}
            description={description && t(description)}
            value={privacy.value?.[key] === true}
            disabled={disabled}
            last={key === 'typingIndicators'}
            onValueChange={(enabled) => void privacy.update(key, enabled)}
          />
        ))}
      </ImSettingsSection>
      <PageNotice message={privacy.error} onRetry={() => void privacy.reload()} />
    </>
  );
}
