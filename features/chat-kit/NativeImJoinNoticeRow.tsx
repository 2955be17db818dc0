/*
 * Folds a run of join messages into one pill with their number, and names the people in a sheet. A
 * press takes the view from 'closed' to 'opening', where the first profiles are loaded, and then
 * to 'open'; closing the sheet leads back to 'closed'. The pill and the sheet both follow this one
 * value.
 */
import '@/ui/i18n/messages/messagingChat';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import Users from 'lucide-react-native/icons/users';
import { StyleSheet } from 'react-native';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useScopedState } from '@/im/session/useScopedState';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { JoinNoticeSheet } from './joins/JoinNoticeSheet';
import { joinActorIds } from './joins/joinActorIds';

interface NativeImJoinNoticeRowProps {
  /** Of members who joined soon after each other; there is at least one. */
  messages: readonly NativeImMessage[];
  /**
   * Used by the sheet alone; the pill shows no time.
   */
  timeLabel: (time: number) => string;
}

/** More are loaded as the user comes to them. */
const FIRST_PROFILES = 36;

/** One line for all who joined, and a sheet that names them. */
export function NativeImJoinNoticeRow({ messages, timeLabel }: NativeImJoinNoticeRowProps) {
  const t = useT();
  const { optionRecommendedSurface } = useBrandTokens();
  const { secondary } = useTextTokens();
  const { hydrateProfiles } = useNativeImFields('hydrateProfiles');
  const [first] = messages;
  const isFocused = useNativeImSceneFocus();
  // Names the run by its first message and not by its length, so somebody who joins later and is
  // added at the end doesn't change the scope. Losing the focus does change it, as the last part
  // goes from 'true' to 'false'.
  const scope = [useNativeImAccountKey(), first?.targetId, first?.id, isFocused].join(':');
  // Whoever leaves the chat finds the sheet closed.
  const [view, setView] = useScopedState<'closed' | 'opening' | 'open'>(scope, 'closed');
  const summary = t('social.joinNoticeSummary', { count: messages.length });

  async function open(): Promise<void> {
    // A second press while the profiles load, or with the sheet open, does nothing.
    if (view !== 'closed' || !isFocused) return;
    // Set before the wait, so that the spinner shows at once and the check above already holds.
    setView('opening');
    // Awaited, so that the sheet opens once the first names have been asked for. Of 50 people the
    // first 36 are loaded here; of 10, all 10, since `slice` stops at the end.
    await hydrateProfiles(joinActorIds(messages).slice(0, FIRST_PROFILES));
    setView('open');
  }

  // The sheet stays mounted and is driven by `isOpen`. It gets all messages, not just those whose
  // profiles were loaded first.
  return (
    <>
      <Pressable
        accessibilityLabel={summary}
        accessibilityHint={t('social.joinNoticeDetailsHint')}
        accessibilityState={{ expanded: view === 'open', busy: view === 'opening' }}
        className="active:opacity-70"
        style={[styles.pill, { backgroundColor: optionRecommendedSurface }]}
        onPress={() => void open()}
      >
        <Icon as={Users} size={14} color={secondary} />
        <Text style={[styles.summary, { color: secondary }]}>{summary}</Text>
        {view === 'opening' ? (
          <Spinner size="small" />
        ) : (
          <Icon as={ChevronDown} size={14} color={secondary} />
        )}
      </Pressable>
      <JoinNoticeSheet
        isOpen={view === 'open'}
        summary={summary}
        messages={messages}
        timeLabel={timeLabel}
        onClose={() => setView('closed')}
      />
    </>
  );
}

/**
 * A radius of half the minimum height rounds the ends fully while the text fits on one line.
 * `flexShrink` lets a long summary wrap within the pill's 90% and leaves the icons their room.
 */
const styles = StyleSheet.create({
  pill: {
    alignSelf: 'center',
    maxWidth: '90%',
    minHeight: MIN_TOUCH_TARGET_SIZE,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    marginVertical: 6,
    paddingHorizontal: 14,
    borderRadius: MIN_TOUCH_TARGET_SIZE / 2,
  },
  summary: { flexShrink: 1, fontSize: 12, lineHeight: 18 },
});
