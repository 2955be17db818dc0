/*
 * Lists the actions for one message in a sheet and runs the one that is pressed. The caller opens
 * it by passing an actions object and closes it by passing null. The object decides the content as
 * well: an entry whose callback is missing is skipped. The last object is remembered so that the
 * entries stay drawn while the sheet closes.
 */
import '@/ui/i18n/messages/communityChat';
import '@/ui/i18n/messages/messageActions';
import '@/ui/i18n/messages/messageRows';
import '@/ui/i18n/messages/messageTranslation';
import AtSign from 'lucide-react-native/icons/at-sign';
import Languages from 'lucide-react-native/icons/languages';
import Reply from 'lucide-react-native/icons/reply';
import Trash2 from 'lucide-react-native/icons/trash-2';
import Undo2 from 'lucide-react-native/icons/undo-2';
import User from 'lucide-react-native/icons/user';
import { useState } from 'react';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

/** What can be done with one message; what is left out isn't offered. */
export interface MessageActions {
  readonly senderName: string;
  readonly reply?: () => void;
  readonly mention?: () => void;
  readonly openProfile?: () => void;
  readonly translate?: () => void;
  readonly isTranslated: boolean;
  /**
   * Required, unlike the callbacks around it, so deleting is offered for each message.
   */
  readonly remove: () => void;
  readonly revoke?: () => void;
}

interface MessageActionsSheetProps {
  /** Null while the sheet is closed. */
  actions: MessageActions | null;
  onClose: () => void;
}

export function MessageActionsSheet({ actions, onClose }: MessageActionsSheetProps) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { primary } = useTextTokens();
  // Still seen while the sheet goes away.
  const [last, setLast] = useState(actions);
  // Setting state while drawing makes React run the component again at once, and then both are the
  // same object and the condition is false. Null isn't copied, which is what keeps the last
  // entries available.
  if (actions && actions !== last) setLast(actions);
  const shown = actions ?? last;
  // Nothing is drawn, not even a closed sheet, until actions have been passed for the first time.
  if (!shown) return null;

  // The order here is the order on screen. The label also serves as the React key, so two entries
  // shown together must not have the same wording.
  const entries = [
    { label: t('social.messageReply'), icon: Reply, act: shown.reply },
    { label: t('social.groupMentionMember'), icon: AtSign, act: shown.mention },
    {
      label: t('social.messageOpenProfile', { name: shown.senderName }),
      icon: User,
      act: shown.openProfile,
    },
    {
      label: t(shown.isTranslated ? 'messageTranslation.hide' : 'messageTranslation.translate'),
      icon: Languages,
      act: shown.translate,
    },
    { label: t('community.messages.delete'), icon: Trash2, act: shown.remove, isGrave: true },
    { label: t('community.messages.revoke'), icon: Undo2, act: shown.revoke },
  ];
  return (
    <SheetShell isOpen={actions !== null} onClose={onClose}>
      <SheetHeader title={t('community.messages.actions')} noBorder onClose={onClose} />
      <View className="px-[16px] pb-[8px]">
        {entries.map(({ label, icon, act, isGrave }) => {
          const color = isGrave ? errorAccent : primary;
          return act ? (
            <Pressable
              key={label}
              accessibilityLabel={label}
              className="min-h-[52px] flex-row items-center gap-[16px] px-[8px] py-[8px] active:opacity-70"
              onPress={() => {
                // The callback was taken from the entries already drawn, so it still works once
                // onClose has made the actions null. Running it second gives it the last word if
                // both change the same state.
                onClose();
                act();
              }}
            >
              <Icon as={icon} size={20} color={color} />
              <Text className="flex-1" style={{ color }}>
                {label}
              </Text>
            </Pressable>
          ) : null;
        })}
      </View>
    </SheetShell>
  );
}
