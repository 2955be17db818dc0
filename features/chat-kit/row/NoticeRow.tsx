/*
 * Draws a notice in the middle of the chat: a purchase card or a line of text, then a link to
 * governance details and the exact time when they are there. Nothing in it names a sender or
 * depends on whose side a message is on.
 */
import { translateAttachmentText } from '@/im/model/attachmentText';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { type ExactTime, exactTimeHint } from './exactTime';
import { NativeImMarudoPurchaseCard } from './NativeImMarudoPurchaseCard';
import { noticeStyles } from './noticeStyles';
import type { ImMessageRowProps } from './types';

interface NoticeRowProps extends ImMessageRowProps {
  exactTime: ExactTime;
}

/** What the chat itself tells: centred, and from nobody. */
export function NoticeRow(props: NoticeRowProps) {
  const { item, purchaseBuyerProfile, onGovernanceDetails, exactTime } = props;
  const { marudoPurchase, recalled, text } = item;
  const t = useT();
  const { disabledText, cancelText } = useBrandTokens();
  // Undefined for a message without a toggle; the row is then read out as plain text and not as a
  // button.
  const hint = exactTimeHint(exactTime);
  // Shared by the notice and the time under it, so both look the same.
  const notice = [noticeStyles.text, { color: disabledText }];
  // The details link is a Pressable inside this one. The inner one takes its own touches, so
  // pressing it doesn't toggle the time as well.
  return (
    <Pressable
      accessibilityRole={hint ? 'button' : 'text'}
      accessibilityHint={hint && t(hint)}
      style={noticeStyles.row}
      onPress={exactTime.onToggle}
    >
      {marudoPurchase ? (
        <NativeImMarudoPurchaseCard announcement={marudoPurchase} profile={purchaseBuyerProfile} />
      ) : (
        <Text style={notice}>
          {recalled ? t('social.messageRecalled') : translateAttachmentText(text, t)}
        </Text>
      )}
      {onGovernanceDetails ? (
        <Pressable hitSlop={12} className="active:opacity-70" onPress={onGovernanceDetails}>
          <Text style={[noticeStyles.text, { color: cancelText }]}>
            {t('social.governanceViewDetails')}
          </Text>
        </Pressable>
      ) : null}
      {exactTime.text ? <Text style={notice}>{exactTime.text}</Text> : null}
    </Pressable>
  );
}
