/*
 * Draws one group's card with its name, number, lifecycle state and purge date, and buttons into
 * the group's screens. It holds no state of its own: what it shows comes from the group it is
 * given, turned into text by the translation, code and date helpers. The buttons push a route, so
 * going back returns to where the card was.
 */
import { router } from 'expo-router';
import type { ImGroupGovernanceState } from '@/im/model/groups/governanceRecords';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { GovernanceButton } from '../../../chat-kit/GovernanceButton';
import { governanceDate } from '../../../chat-kit/governanceDate';
import { styles } from '../../../chat-kit/governanceStyles';
import { useCodeText } from '../useCodeText';

export function ClosedGroupCard({ group }: { group: ImGroupGovernanceState }) {
  const t = useT();
  const codeText = useCodeText();
  const language = useLanguage();
  const { cancelSurface } = useBrandTokens();
  const { muted } = useTextTokens();
  // An empty groupNo gives way to groupId, so a group 'g7' with groupNo '' is shown with the
  // number g7. The routes take groupId in either case.
  const { groupId, groupName, groupNo, lifecycle, purgeAt } = group;
  // The way to the history is offered only while lifecycle is exactly 'closed'.
  return (
    <Box style={[styles.notice, styles.section, { backgroundColor: cancelSurface }]}>
      <Text style={styles.groupName}>{groupName}</Text>
      <Text selectable style={[styles.caption, { color: muted }]}>
        {t('imGovernance.groupNumber', { number: groupNo || groupId })}
      </Text>
      <Text style={styles.body}>
        {codeText('imGovernance.lifecycle.', lifecycle, 'imGovernance.unknownState')}
      </Text>
      <Text style={styles.body}>
        {`${t('imGovernance.purgeAt')}: ${governanceDate(purgeAt, language)}`}
      </Text>
      <GovernanceButton
        label={t('imGovernance.viewDetails')}
        onPress={() =>
          router.push({ pathname: '/im/groups/[groupId]/governance', params: { groupId } })
        }
      />
      {lifecycle === 'closed' ? (
        <GovernanceButton
          label={t('imGovernance.readHistory')}
          onPress={() => router.push({ pathname: '/im/groups/[groupId]', params: { groupId } })}
        />
      ) : null}
    </Box>
  );
}
