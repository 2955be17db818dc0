/*
 * Lets the user tick messages of one request and pick one reason, then hands both to `onReport`.
 * The choices live in local state and nothing is sent from here. The last row stays disabled while
 * no message is ticked.
 */
import { useState } from 'react';
import type { ImPrivateRequest } from '@/im/requests/privateGovernanceRecords';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { ImSettingsRow } from '../../messaging-kit/ImSettingsRow';
import { ImSettingsSection } from '../../messaging-kit/ImSettingsSection';
import type { PrivateReport } from './PrivateRequests';

interface PrivateReportPanelProps {
  request: ImPrivateRequest;
  disabled: boolean;
  onReport: (report: PrivateReport) => void;
}

/** For rows that lead nowhere. */
const NO_CHEVRON = false;
/**
 * Each name completes a translation key and is also passed on as the report's reason, so a new one
 * needs a text and a place in `PrivateReport['reason']`.
 */
const REASONS = ['spam', 'scam', 'abuse', 'other'] as const;

/** Which messages of a request are reported, and why. */
export function PrivateReportPanel({ request, disabled, onReport }: PrivateReportPanelProps) {
  const t = useT();
  const { preview } = request;
  // Every previewed message starts ticked. This runs on mounting only, so a message that joins the
  // preview later is unticked until pressed.
  const [messageIds, setMessageIds] = useState(() => preview.map(({ messageId }) => messageId));
  const [reason, setReason] = useState<PrivateReport['reason']>('spam');
  // Works from the latest ids, so quick presses don't undo each other. From [a, b], pressing a
  // twice gives [b, a]; the order doesn't matter, since `PrivateRequests` goes through the preview
  // when it reports.
  const toggle = (messageId: string) =>
    setMessageIds((ids) =>
      ids.includes(messageId) ? ids.filter((id) => id !== messageId) : [...ids, messageId],
    );
  return (
    <ImSettingsSection>
      <ImSettingsRow
        label={t('social.privateReportSelect')}
        description={t('social.privateReportContext')}
      />
      {preview.map(({ messageId, text }) => (
        <ImSettingsRow
          key={messageId}
          label={`${messageIds.includes(messageId) ? '☑' : '☐'} ${text}`}
          onPress={() => toggle(messageId)}
        >
          {NO_CHEVRON}
        </ImSettingsRow>
      ))}
      {REASONS.map((name) => (
        <ImSettingsRow
          key={name}
          // Its type takes "other" for a plural.
          label={t(`social.messageReportReason_${name}` as MessageKey)}
          onPress={() => setReason(name)}
        >
          {name === reason ? <Text size="sm">✓</Text> : NO_CHEVRON}
        </ImSettingsRow>
      ))}
      <ImSettingsRow
        label={t('social.privateBlockReport')}
        danger
        last
        disabled={disabled || messageIds.length === 0}
        onPress={() => onReport({ messageIds, reason })}
      />
    </ImSettingsSection>
  );
}
