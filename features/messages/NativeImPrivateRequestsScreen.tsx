import '@/ui/i18n/messages/messageRequests';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { PrivateRequestList } from './requests/PrivateRequestList';

interface NativeImPrivateRequestsScreenProps {
  /** Whose request the user has come to block. */
  userId?: string;
}

/** People who would like to write to the user. */
export function NativeImPrivateRequestsScreen({ userId }: NativeImPrivateRequestsScreenProps) {
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader title={t('social.privateRequestsTitle')} compact />
      <MessagingGate>
        <PrivateRequestList userId={userId} />
      </MessagingGate>
    </Box>
  );
}
