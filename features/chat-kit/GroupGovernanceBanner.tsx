/*
 * Shows a pressable line about a group's governance that opens the group's governance page. The
 * texts come from describeGovernance as message keys, and without any the banner draws nothing. A
 * deadline, when the state is fresh enough to name one, goes on a second line with the time left.
 */
import '@/ui/i18n/messages/groupGovernance';
import { router } from 'expo-router';
import { governanceDeadline } from '@/im/model/groups/governanceState';
import { governanceCountdown, governanceRemaining } from '@/im/model/groups/governanceTime';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';
import { type Translate, useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { bannerStyles } from './banners/Banner';
import { describeGovernance } from './governance/describeGovernance';
import { governanceDate } from './governanceDate';

interface GroupGovernanceBannerProps {
  groupId: string;
  controller: ImGroupGovernanceController;
  /** In a chat only what concerns all members shows. */
  conversation?: boolean;
}

/** Whether the group changes its owner or closes, and when. */
export function GroupGovernanceBanner(props: GroupGovernanceBannerProps) {
  const { groupId, controller, conversation = false } = props;
  const t = useT();
  const language = useLanguage();
  const { cancelText } = useBrandTokens();
  const { muted } = useTextTokens();
  // The hooks stand above the early return, since React needs the same hooks in the same order on
  // each render.
  const keys = describeGovernance(controller, conversation);
  if (keys.length === 0) return null;
  const deadline = describeDeadline(controller, language, t);
  return (
    <Pressable
      className="flex-row items-center gap-[8px] bg-brand-cancel-surface px-[16px] py-[6px] active:opacity-70"
      style={bannerStyles.line}
      onPress={() =>
        router.push({ pathname: '/im/groups/[groupId]/governance', params: { groupId } })
      }
    >
      <Box className="min-w-0 flex-1">
        <Text style={bannerStyles.text}>{keys.map((key) => t(key)).join(' ')}</Text>
        {deadline ? <Text style={[bannerStyles.small, { color: muted }]}>{deadline}</Text> : null}
      </Box>
      <Text bold className="shrink-0" style={[bannerStyles.small, { color: cancelText }]}>
        {t('imGovernance.viewDetails')}
      </Text>
    </Pressable>
  );
}

/**
 * Gives the date with a countdown, the date alone once no time remains, or undefined when there is
 * no deadline to show.
 */
function describeDeadline(
  { state, fresh, now }: ImGroupGovernanceController,
  language: string,
  t: Translate,
): string | undefined {
  // A state that is not fresh may hold an outdated deadline, so none is taken from it.
  const deadline = state && fresh ? governanceDeadline(state) : undefined;
  if (!deadline) return undefined;
  const date = governanceDate(deadline, language);
  const remaining = governanceRemaining(deadline, now);
  // Zero counts as nothing left too, so a countdown of zero is not shown.
  if (!remaining) return date;
  return `${date} · ${t('imGovernance.countdown', { ...governanceCountdown(remaining) })}`;
}
