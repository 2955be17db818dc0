/*
 * Tells in the creation form whether the user meets the conditions for going on air, with a hint
 * that fits the chosen room. The judgement arrives ready made in eligibility; the panel only
 * chooses texts and colours. hintOf picks the hint from the form and takes its number from the
 * form or the record.
 */
import '@/ui/i18n/messages/liveCreation';
import { View } from 'react-native';
import type { LiveCreationForm } from '@/im/session/live/liveCreationForm';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Spinner } from '@/ui/toolkit/Spinner';
import { styles } from '../../details/liveSheetStyles';
import type { ShownEligibility } from './describeEligibility';

interface LiveEligibilityPanelProps {
  form: LiveCreationForm;
  eligibility: ShownEligibility;
}

/** Whether the user may go on air, and what that depends on. */
export function LiveEligibilityPanel({ form, eligibility }: LiveEligibilityPanelProps) {
  const t = useT();
  const { actionSurface, safetyAccent, errorAccent } = useBrandTokens();
  const { record, loading, isEligible } = eligibility;
  // Official rooms get no panel, not even while loading. For others it also stays away when
  // nothing is loading and no record has come, as there would be nothing to judge by.
  if (form.roomType === 'official' || (!loading && !record)) return null;
  // Worked out even while loading, when the record may still be missing, so hintOf has to cope
  // without one.
  const hint = hintOf(form, eligibility);
  return (
    <View style={[styles.eligibility, { backgroundColor: actionSurface }]}>
      {loading ? (
        <View style={styles.loadingRow}>
          <Spinner size="small" />
          <Text style={styles.hint}>{t('social.liveEligibilityLoading')}</Text>
        </View>
      ) : (
        <>
          <Text style={[styles.choiceTitle, { color: isEligible ? safetyAccent : errorAccent }]}>
            {t(isEligible ? 'social.liveEligibilityReady' : 'social.liveEligibilityNotReady')}
          </Text>
          <Text style={styles.hint}>{t(hint.key, { count: hint.count })}</Text>
        </>
      )}
    </View>
  );
}

/**
 * The order of the cases matters. Visibility for friends comes first, so a personal room for
 * friends gets the friends hint and not the follower count. Counts that aren't known become 0.
 */
function hintOf(
  { roomType, visibility, sourceGroupIds }: LiveCreationForm,
  { record }: ShownEligibility,
): { key: MessageKey; count: number } {
  const { length } = sourceGroupIds;
  if (visibility === 'friends') return { key: 'social.liveUpgradeFriendsHint', count: 0 };
  if (roomType === 'personal') {
    return { key: 'social.livePersonalEligibility', count: record?.personalFollowerCount ?? 0 };
  }
  // Several groups are told by their number, so three chosen groups give a count of 3. With one
  // group or none, the hint uses the member count of the record's group instead.
  if (length > 1) return { key: 'social.liveUpgradeSelectedGroups', count: length };
  return { key: 'social.liveGroupEligibility', count: record?.group?.memberCount ?? 0 };
}
