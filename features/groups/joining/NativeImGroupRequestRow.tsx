/*
 * Draws one request or invitation with an avatar, up to three lines of text, and a button each to
 * reject and accept. It holds no state and asks for no confirmation; the callbacks of its parent
 * decide what a press does. The time arrives as text and is formatted for the app's language here.
 */
import Check from 'lucide-react-native/icons/check';
import X from 'lucide-react-native/icons/x';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../messaging-kit/ImAvatar';

interface NativeImGroupRequestRowProps {
  name: string;
  portraitUri?: string;
  /**
   * Passed on to the avatar; a row without it counts as a user.
   */
  kind?: 'user' | 'group';
  subtitle: string;
  time?: string;
  disabled: boolean;
  onReject: () => void;
  onAccept: () => void;
}

/** Somebody, or a group, that waits for an answer. */
export function NativeImGroupRequestRow(props: NativeImGroupRequestRowProps) {
  // A missing time becomes an empty string, which doesn't parse as a date, so the row leaves out
  // its time line.
  const { name, portraitUri, kind = 'user', subtitle, time = '', disabled } = props;
  const t = useT();
  const shownTime = formatRequestTime(time, useLanguage());
  return (
    <Box className="min-h-[80px] flex-row items-center gap-[12px] py-[8px]">
      <ImAvatar kind={kind} uri={portraitUri} name={name} size={40} />
      <Box className="flex-1">
        <Text numberOfLines={2} className="font-medium">
          {name}
        </Text>
        <Text size="sm" className="text-fg-secondary">
          {subtitle}
        </Text>
        {shownTime ? (
          <Text size="xs" className="text-fg-muted">
            {shownTime}
          </Text>
        ) : null}
      </Box>
      <AnswerButton
        icon={X}
        label={t('social.declineRequestFor', { name })}
        disabled={disabled}
        onPress={props.onReject}
      />
      <AnswerButton
        icon={Check}
        label={t('social.acceptRequestFor', { name })}
        disabled={disabled}
        onPress={props.onAccept}
      />
    </Box>
  );
}

interface AnswerButtonProps {
  icon: IconGlyph;
  label: string;
  disabled: boolean;
  onPress: () => void;
}

/**
 * The button shows just an icon, so the label is what a screen reader has to go by. It includes
 * the name, which tells the buttons of different rows apart.
 */
function AnswerButton({ icon, label, disabled, onPress }: AnswerButtonProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      disabled={disabled}
      className="h-[44px] w-[44px] items-center justify-center rounded-[14px] bg-brand-action-surface active:opacity-60 disabled:opacity-40"
      onPress={onPress}
    >
      <Icon as={icon} size={18} />
    </Pressable>
  );
}

/**
 * Gives an empty string for a time that can't be parsed, as toLocaleString would otherwise put
 * "Invalid Date" on the screen. The result is in the device's time zone and has no year.
 */
function formatRequestTime(time: string, language: string): string {
  const date = new Date(time);
  if (Number.isNaN(date.getTime())) return '';
  return date.toLocaleString(language, {
    month: 'short',
    day: 'numeric',
    hour: '2-digit',
    minute: '2-digit',
  });
}
