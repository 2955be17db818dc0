/*
 * Draws the entry to the inbox of live notices, either as a slim chip or as a row in the shared
 * inbox row styles. The outer component reads one summary and spreads it into the chosen form, so
 * both show the same label, count and status, and both open the same page. The row also shows the
 * time of the latest notice, for which it needs a formatter and the current calendar time.
 */
import '@/ui/i18n/messages/messagingHome';
import { router } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Radio from 'lucide-react-native/icons/radio';
import { useState } from 'react';
import { View } from 'react-native';
import { useNativeImCalendarNow } from '@/im/session/useNativeImCalendarNow';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { getImAvatarRadius } from './getImAvatarRadius';
import { ImUnreadBadge } from './ImUnreadBadge';
import { IM_INBOX_AVATAR_SIZE, imInboxRowStyles } from './imInboxRowStyles';
import { type LiveInboxSummary, useLiveInboxSummary } from './live/useLiveInboxSummary';
import { useNativeImTimeFormatter } from './useNativeImTimeFormatter';

interface NativeImLiveInboxEntryProps {
  /** A chip instead of a row. */
  compact?: boolean;
}

/** Who went on air last, and how many such notices are unread. Nothing where there are none. */
export function NativeImLiveInboxEntry({ compact = false }: NativeImLiveInboxEntryProps) {
  const summary = useLiveInboxSummary();
  if (!summary) return null;
  // Two components rather than one with branches, so the row's formatter and clock hooks run just
  // where a row is drawn.
  return compact ? <InboxChip {...summary} /> : <InboxRow {...summary} />;
}

/**
 * Stands outside the components because it needs nothing from them, and both forms share it.
 */
const openInbox = () => router.push('/im/live/inbox');

/**
 * The end of the chip holds either the number or an arrow: with 3 unread the badge stands there,
 * with 0 the arrow. The test is needed because the badge draws nothing for 0, which would leave
 * the end bare. The title keeps its width, so a long status is what gets cut. A failure changes
 * the colour of the status; its words come from the summary.
 */
function InboxChip({ label, count, status, hasFailed }: LiveInboxSummary) {
  const t = useT();
  const { errorAccent, accentHighlight } = useBrandTokens();
  const { muted } = useTextTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      className="mx-[16px] mb-[8px] min-h-[46px] flex-row items-center gap-[8px] rounded-[12px] bg-brand-cancel-surface px-[12px] active:opacity-70"
      onPress={openInbox}
    >
      <Icon as={Radio} size={18} color={accentHighlight} />
      <Text bold numberOfLines={1} size="sm" className="shrink-0">
        {t('social.liveInboxTitle')}
      </Text>
      <Text
        numberOfLines={1}
        size="sm"
        className="min-w-0 flex-1"
        style={{ color: hasFailed ? errorAccent : muted }}
      >
        {status}
      </Text>
      {count > 0 ? (
        <ImUnreadBadge count={count} />
      ) : (
        <Icon as={ChevronRight} size={16} color={muted} />
      )}
    </Pressable>
  );
}

/**
 * Unread notices show in three places: a heavier title, a highlighted time and the badge. With a
 * count of 0 the title goes from weight 600 to 500, the time turns muted, and the badge draws
 * nothing by itself, so it needs no test around it. The time is left out just where latestTime is
 * undefined; a value of 0 would still be formatted.
 */
function InboxRow({ label, count, status, hasFailed, latestTime }: LiveInboxSummary) {
  const t = useT();
  const brand = useBrandTokens();
  const { cancelSurface, pageBg, errorAccent, accentHighlight } = brand;
  const { muted, secondary } = useTextTokens();
  // Kept by hand because the row's background is set in its style from theme tokens, where the
  // chip uses an active class.
  const [isPressed, setPressed] = useState(false);
  const formatter = useNativeImTimeFormatter();
  // Goes to the formatter together with latestTime, so a new value here formats the time afresh.
  const now = useNativeImCalendarNow();
  return (
    <Pressable
      accessibilityLabel={label}
      style={[imInboxRowStyles.row, { backgroundColor: isPressed ? cancelSurface : pageBg }]}
      onPressIn={() => setPressed(true)}
      onPressOut={() => setPressed(false)}
      onPress={openInbox}
    >
      <View
        style={{
          width: IM_INBOX_AVATAR_SIZE,
          height: IM_INBOX_AVATAR_SIZE,
          borderRadius: getImAvatarRadius(IM_INBOX_AVATAR_SIZE),
          alignItems: 'center',
          justifyContent: 'center',
          backgroundColor: cancelSurface,
          borderWidth: 1,
          borderColor: brand.safetyCardBorder,
        }}
      >
        <Icon as={Radio} size={24} color={accentHighlight} />
      </View>
      <View style={imInboxRowStyles.body}>
        <View style={imInboxRowStyles.line}>
          <Text
            numberOfLines={1}
            style={[imInboxRowStyles.title, { fontWeight: count > 0 ? '600' : '500' }]}
          >
            {t('social.liveInboxTitle')}
          </Text>
          {latestTime === undefined ? null : (
            <Text
              numberOfLines={1}
              style={[imInboxRowStyles.time, { color: count > 0 ? accentHighlight : muted }]}
            >
              {formatter.conversation(latestTime, now)}
            </Text>
          )}
        </View>
        <View style={imInboxRowStyles.line}>
          <Text
            numberOfLines={1}
            style={[imInboxRowStyles.preview, { color: hasFailed ? errorAccent : secondary }]}
          >
            {status}
          </Text>
          <ImUnreadBadge count={count} />
        </View>
      </View>
      <View style={[imInboxRowStyles.divider, { backgroundColor: brand.sheetBorder }]} />
    </Pressable>
  );
}
