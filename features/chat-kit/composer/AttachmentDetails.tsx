/*
 * Lists what is known of an attachment as rows of a label and a value. The values are put into
 * words by the helpers of describeAttachment, while a missing name or format is filled in here
 * with a translated text.
 */
import { View } from 'react-native';
import type { ImAttachment } from '@/im/model/attachmentPolicy';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import {
  attachmentBytes,
  attachmentFormat,
  attachmentKindKey,
  attachmentLength,
} from './describeAttachment';

export function AttachmentDetails({ attachment }: { attachment: ImAttachment }) {
  // A missing duration counts as 0, and at 0 its row is left out.
  const { kind, name, size, duration = 0 } = attachment;
  const t = useT();
  const format = attachmentFormat(attachment) ?? t('social.attachmentUnknownFormat');
  return (
    <View className="gap-[8px]">
      <Detail label={t('social.attachmentName')} value={name || t(attachmentKindKey(kind))} />
      <Detail label={t('social.attachmentSize')} value={attachmentBytes(size)} />
      <Detail label={t('social.attachmentFormat')} value={format} />
      {duration > 0 ? (
        <Detail label={t('social.attachmentDuration')} value={attachmentLength(duration)} />
      ) : null}
    </View>
  );
}

/**
 * The value takes the width that the label leaves, and can be selected for copying.
 */
function Detail({ label, value }: { label: string; value: string }) {
  return (
    <View className="flex-row justify-between gap-[16px]">
      <Text size="sm" className="text-fg-muted">
        {label}
      </Text>
      <Text size="sm" selectable className="min-w-0 flex-1 text-right">
        {value}
      </Text>
    </View>
  );
}
