/*
 * Lists four fixed steps as numbered rows under a section title. The rows show no progress: their
 * look depends on the position in the list alone.
 */
import '@/ui/i18n/messages/socialGathering';
import Check from 'lucide-react-native/icons/check';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Section } from '../Section';
import { socialGatheringStyles as styles } from './socialGatheringStyles';

/**
 * The order here is the order on screen and gives the numbers. Kept `as const` so that each entry
 * stays a literal message key for `t`.
 */
const STEPS = [
  'social.gatheringStepWallet',
  'social.gatheringStepAssets',
  'social.gatheringStepSocial',
  'social.gatheringStepFriend',
] as const;

/** What a friend has to do until the invitation counts. */
export function InviteSteps() {
  const t = useT();
  const { primaryBorder, sheetBorder } = useBrandTokens();
  return (
    <Section title={t('social.gatheringStepsTitle')}>
      {STEPS.map((key, index) => {
        // Index 3 of four is the last: it shows number 4 and a check mark, while the rows before
        // it get a divider.
        const isLast = index === STEPS.length - 1;
        return (
          <View key={key} style={styles.row}>
            <Text style={[styles.rank, { color: primaryBorder }]}>{index + 1}</Text>
            <Text size="sm" className="min-w-0 flex-1">
              {t(key)}
            </Text>
            {isLast ? (
              <Icon as={Check} size={18} color={primaryBorder} />
            ) : (
              <View style={[styles.divider, { backgroundColor: sheetBorder }]} />
            )}
          </View>
        );
      })}
    </Section>
  );
}
