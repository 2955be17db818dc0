/*
 * Frames the choice of a recipient for a contact card, behind `MessagingGate`. The person arrives
 * under one of two ids, and both are passed on as they are. The key takes `userId` first and turns
 * to `uid` when that is missing or empty, so another person remounts the content.
 */
import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/contactRecommendation';
import '@/ui/i18n/messages/relationships';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { RecommendContent } from './recommend/RecommendContent';

interface NativeImRecommendScreenProps {
  /** Whom to recommend: by messaging id, or by public id. */
  userId?: string;
  /**
   * Both ids are optional to the type checker, so a caller that gives neither still compiles and
   * leaves the key undefined.
   */
  uid?: string;
}

/** Sends somebody's contact card to a friend. */
export function NativeImRecommendScreen({ userId, uid }: NativeImRecommendScreenProps) {
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader compact title={t('social.contactSelectRecipient')} />
      <MessagingGate>
        <RecommendContent key={userId || uid} userId={userId} uid={uid} />
      </MessagingGate>
    </Box>
  );
}
