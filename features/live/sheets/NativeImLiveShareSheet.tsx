/*
 * Draws the sheet in which the user picks one chat and shares a live room into it.
 * useNativeImLiveShare supplies the recipients, the sending and its progress, while the search
 * text and the chosen key are kept here. The search narrows only what is drawn; the choice is
 * looked up in the whole list, so it survives further typing. After a successful send a
 * confirmation replaces the search and the list, and the button that sent now closes the sheet.
 */
import '@/ui/i18n/messages/messageCache';
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/contactRecommendation';
import '@/ui/i18n/messages/liveDirectory';
import '@/ui/i18n/messages/liveSheets';
import { useEffect, useState } from 'react';
import { Keyboard, ScrollView, useWindowDimensions, View } from 'react-native';
import { ImAvatar } from '@/features/messaging-kit/ImAvatar';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import { SheetError } from './LiveMemberRow';
import type { ShareRecipient } from './shareRecipients';
import { useNativeImLiveShare } from './useNativeImLiveShare';

interface NativeImLiveShareSheetProps {
  room: ImLiveRoomAccess;
  onClose: () => void;
}

/** Shares the room into a chat. Open as long as it is mounted. */
export function NativeImLiveShareSheet({ room, onClose }: NativeImLiveShareSheetProps) {
  const t = useT();
  const share = useNativeImLiveShare(room.id);
  const [search, setSearch] = useState('');
  // Only the key is kept, because the hook builds new recipient objects on each render and a name
  // may arrive later with its profile. Looking the key up again gives the recipient as it is now.
  const [selectedKey, setSelectedKey] = useState<string | null>(null);
  // Runs once on mounting and puts away a keyboard that was still open from before.
  useEffect(() => Keyboard.dismiss(), []);
  const { recipients, busy, sent } = share;
  // If the chosen chat drops out of the recipients, this becomes undefined and the send button is
  // disabled again.
  const selected = recipients.find(({ key }) => key === selectedKey);
  // Closing is refused while sending, since the outcome is shown in this sheet.
  const close = () => {
    if (!busy) onClose();
  };
  const nameOf = ({ name }: ShareRecipient) => name || t('social.liveSharePrivateChat');
  // While the groups are loading, an empty list says so; afterwards the same place tells that
  // nothing was found, be it for lack of chats or because the search matches none.
  return (
    <SheetShell isOpen onClose={close} scrollable={false}>
      <SheetHeader title={t('social.liveShareToChat')} onClose={close} />
      <View className="gap-[10px] px-[16px] pt-[10px]">
        <Text bold numberOfLines={2}>
          {room.name}
        </Text>
        <Text size="sm" className="text-fg-secondary">
          {t('social.liveShareGroupRestriction')}
        </Text>
        {sent ? (
          <Text accessibilityLiveRegion="polite">{t('social.liveShareSent')}</Text>
        ) : (
          <>
            <Input>
              <InputField
                accessibilityLabel={t('social.liveShareSearch')}
                placeholder={t('social.liveShareSearch')}
                autoCorrect={false}
                value={search}
                onChangeText={setSearch}
              />
            </Input>
            <RecipientList
              recipients={findByName(recipients, search, nameOf)}
              selectedKey={selected?.key}
              nameOf={nameOf}
              isDisabled={busy}
              emptyText={
                share.error
                  ? ''
                  : t(share.loadingGroups ? 'common.loading' : 'social.liveShareEmpty')
              }
              onSelect={(key) => {
                // The list lets rows handle a tap without closing the keyboard, so it has to be
                // dismissed here.
                Keyboard.dismiss();
                setSelectedKey(key);
              }}
            />
            {selected ? (
              <Text size="sm">{t('social.contactSendTo', { name: nameOf(selected) })}</Text>
            ) : null}
          </>
        )}
        <SheetError error={share.error} />
        <AppButton
          text={t(sent ? 'common.done' : 'social.send')}
          loading={busy}
          disabled={busy || (!sent && !selected)}
          onPress={() => {
            // `sent` has to be tested first: the choice is still set after sending, and the other
            // order would send the room a second time.
            if (sent) onClose();
            else if (selected) void share.send(selected);
          }}
        />
      </View>
    </SheetShell>
  );
}

interface RecipientListProps {
  recipients: readonly ShareRecipient[];
  /**
   * Undefined as long as nothing is chosen; no row matches it then.
   */
  selectedKey: string | undefined;
  nameOf: (recipient: ShareRecipient) => string;
  isDisabled: boolean;
  /**
   * Shown only when there are no recipients. An empty string leaves the place blank.
   */
  emptyText: string;
  onSelect: (key: string) => void;
}

/**
 * Keeps no choice of its own: a tap reports the key, and the mark moves when the parent passes
 * that key back.
 */
function RecipientList(props: RecipientListProps) {
  const { recipients, selectedKey, nameOf, isDisabled, emptyText } = props;
  const t = useT();
  const { height } = useWindowDimensions();
  // The list grows with its rows up to 280 or 32 percent of the window, whichever is less: 256 in
  // a window 800 high, 280 in one 1000 high, where the share would be 320.
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      accessibilityRole="radiogroup"
      style={{ maxHeight: Math.min(280, height * 0.32) }}
    >
      {recipients.length === 0 && emptyText ? (
        <Text size="sm" className="py-[12px] text-center text-fg-muted">
          {emptyText}
        </Text>
      ) : null}
      {recipients.map((recipient) => {
        // Whatever is not a group is drawn as a private chat; shareRecipients yields only these
        // two kinds.
        const { key, kind } = recipient;
        const isSelected = key === selectedKey;
        return (
          <Pressable
            key={key}
            accessibilityRole="radio"
            accessibilityLabel={nameOf(recipient)}
            accessibilityState={{ checked: isSelected, disabled: isDisabled }}
            disabled={isDisabled}
            className={`min-h-[56px] flex-row items-center gap-[12px] rounded-[12px] px-[8px] py-[6px] ${isSelected ? 'bg-brand-action-surface' : ''}`}
            onPress={() => props.onSelect(key)}
          >
            <ImAvatar
              kind={kind === 'group' ? 'group' : 'user'}
              name={nameOf(recipient)}
              uri={recipient.portraitUri}
              fallbackAddress={recipient.address}
              size={36}
              borderRadius={8}
            />
            <View className="min-w-0 flex-1">
              <Text numberOfLines={1}>{nameOf(recipient)}</Text>
              <Text size="xs" className="text-fg-muted">
                {t(kind === 'group' ? 'social.groupChat' : 'social.liveSharePrivateChat')}
              </Text>
            </View>
            <View
              className={`h-[18px] w-[18px] rounded-full border ${isSelected ? 'border-brand-accent bg-brand-accent' : 'border-brand-safety-card-border'}`}
            />
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

/**
 * Keeps the order of the recipients. A search that is blank after trimming matches everybody,
 * since each string contains the empty one.
 */
function findByName(
  recipients: readonly ShareRecipient[],
  search: string,
  nameOf: (recipient: ShareRecipient) => string,
): readonly ShareRecipient[] {
  // Both sides are put in lower case by the same rule, and a match may lie anywhere in the name: '
  // ANN ' becomes 'ann' and finds 'Joanna'.
  const sought = search.trim().toLocaleLowerCase();
  return recipients.filter((one) => nameOf(one).toLocaleLowerCase().includes(sought));
}
