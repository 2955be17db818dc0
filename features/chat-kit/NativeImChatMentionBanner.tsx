/*
 * Shows a banner with the number of unseen mentions, and nothing if there are none. The controller
 * owns the list and decides what a press opens.
 */
import '@/ui/i18n/messages/groupBanners';
import AtSign from 'lucide-react-native/icons/at-sign';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useT } from '@/ui/i18n/t';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Banner } from './banners/Banner';

export interface ChatMentionsController {
  /** Messages that mention the user and weren't seen yet. */
  readonly pending: readonly unknown[];
  /**
   * One value for the whole banner, not one per message; it only picks the wording.
   */
  readonly kind: 'me' | 'all';
  readonly openNext: () => void;
}

/** Leads from one unseen mention to the next. */
export function NativeImChatMentionBanner({ controller }: { controller: ChatMentionsController }) {
  const t = useT();
  const { muted } = useTextTokens();
  const { pending, kind, openNext } = controller;
  // Only the length is used, which is why the entries can stay of unknown type. The banner goes
  // away by itself once the controller has emptied the list.
  const count = pending.length;
  if (count === 0) return null;
  const key = kind === 'me' ? 'social.groupMentionUnreadMe' : 'social.groupMentionUnreadAll';
  return (
    <Banner icon={AtSign} text={t(key, { count })} onPress={openNext}>
      <Icon as={ChevronDown} size={16} color={muted} />
    </Banner>
  );
}
