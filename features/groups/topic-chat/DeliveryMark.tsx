/*
 * Shows a small icon, with a spoken label, for how far the sending of a message has come.
 */
import '@/ui/i18n/messages/communityChat';
import Check from 'lucide-react-native/icons/check';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import Clock from 'lucide-react-native/icons/clock';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';

/**
 * The keys are the states the component narrows to, so a new state needs an entry here and a place
 * in that check.
 */
const MARKS = {
  failed: { icon: CircleAlert, label: 'social.sendFailed' },
  sending: { icon: Clock, label: 'community.messages.sending' },
  sent: { icon: Check, label: 'social.sent' },
} as const;

/** What became of a message of the user's own. */
export function DeliveryMark({ status }: { status: unknown }) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { muted } = useTextTokens();
  // Anything but the two named states counts as sent, undefined included, so a message that
  // carries no status gets the check mark.
  const state = status === 'failed' || status === 'sending' ? status : 'sent';
  const { icon, label } = MARKS[state];
  return (
    <View accessibilityRole="image" accessibilityLabel={t(label)}>
      <Icon as={icon} size={12} color={state === 'failed' ? errorAccent : muted} />
    </View>
  );
}
