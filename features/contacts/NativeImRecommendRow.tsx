/*
 * Offers a settings row that opens the recommendation screen with `userId` as a route parameter.
 * It is marked as the last row of its group, so its place is at the group's end.
 */
import '@/ui/i18n/messages/relationships';
import { router } from 'expo-router';
import { useT } from '@/ui/i18n/t';
import { ImSettingsRow } from '../messaging-kit/ImSettingsRow';

interface NativeImRecommendRowProps {
  userId: string;
  disabled?: boolean;
}

/** Leads to recommending somebody to others. */
export function NativeImRecommendRow({ userId, disabled }: NativeImRecommendRowProps) {
  const t = useT();
  return (
    <ImSettingsRow
      label={t('social.contactRecommend')}
      disabled={disabled}
      last
      onPress={() => router.push({ pathname: '/im/social/recommend', params: { userId } })}
    />
  );
}
