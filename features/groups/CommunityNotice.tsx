/*
 * Shows a message and, if the caller gives a retry, a small button below it. The message has to
 * come translated. The polite live region lets a screen reader announce a new message without
 * cutting off what it is reading.
 */
import '@/ui/i18n/messages/communityKit';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';

interface CommunityNoticeProps {
  message: string;
  retry?: () => void;
}

export function CommunityNotice({ message, retry }: CommunityNoticeProps) {
  const t = useT();
  return (
    <Box accessibilityLiveRegion="polite" className="items-start gap-[4px]">
      <Text className="text-fg-secondary">{message}</Text>
      {retry ? (
        <AppButton
          variant="ghost"
          size="sm"
          className="w-auto"
          text={t('community.retry')}
          onPress={retry}
        />
      ) : null}
    </Box>
  );
}
