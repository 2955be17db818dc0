/*
 * Describes the frame that a newly invited user receives, and until when it lasts. The text is
 * fixed; only the end date comes from outside.
 */
import '@/ui/i18n/messages/socialGathering';
import { View } from 'react-native';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Section } from '../Section';
import { formatCampaignDate } from './describeProgress';
import { socialGatheringStyles as styles } from './socialGatheringStyles';

/** `expiresAt` is when the frame of new users ends. */
export function InviteeReward({ expiresAt }: { expiresAt: string | undefined }) {
  const t = useT();
  // The date is formatted for the app's language, so the component has to know it besides having
  // `t`.
  const language = useLanguage();
  // With `expiresAt` undefined or empty the date line is left out, and name and description stay.
  return (
    <Section title={t('social.gatheringInviteeReward')}>
      <View className="gap-[4px] p-[14px]">
        <Text style={styles.rowTitle}>{t('social.gatheringNewcomerFrame')}</Text>
        <Text className="text-fg-secondary" style={styles.small}>
          {t('social.gatheringNewcomerDesc')}
        </Text>
        {expiresAt ? (
          <Text className="text-fg-muted" style={styles.small}>
            {t('social.gatheringExpires', { date: formatCampaignDate(expiresAt, language) })}
          </Text>
        ) : null}
      </View>
    </Section>
  );
}
