/*
 * Shows a sheet for writing a new announcement or editing one that stands. It keeps just the
 * user's edits and lays them over the item for display. A button passes the form through
 * `checkAnnouncement` with the status it stands for; a refused form shows its problem, an accepted
 * one goes to `onSave`, as a whole text if new and as changes alone if the item exists. The sheet
 * closes when `onSave` answers true and otherwise stays open with the edits intact.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { ImGroupAnnouncement } from '@/im/model/groups/announcements';
import type { ImAnnouncementText } from '@/im/requests/groups/announcements';
import { clock } from '@/platform/clock/clock';
import { AppButton } from '@/ui/buttons/AppButton';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Input, InputField } from '@/ui/toolkit/Input';
import { formatLocalDateTime } from '../../messaging-kit/localDateTime';
import { useSheetRoom } from '../settings/useSheetRoom';
import { type AnnouncementForm, changesOf, checkAnnouncement } from './checkAnnouncement';
import { ExpiryField } from './ExpiryField';
import type { AnnouncementChange } from './GroupAnnouncements';

interface NativeImAnnouncementEditorProps {
  /** Left out for a new one. */
  item?: ImGroupAnnouncement;
  busy: boolean;
  /**
   * Already worded for the user and shown as it is, unlike `problem`, which is a message key.
   */
  error: string | null;
  onClose: () => void;
  /** True closes the sheet. */
  onSave: (announcement: ImAnnouncementText | AnnouncementChange) => Promise<boolean>;
}

/**
 * The least height the sheet may be limited to, however little room is reported: 150 of room still
 * gives 220, while 500 gives 500.
 */
const MIN_HEIGHT = 220;
const MAX_TITLE = 60;
const MAX_CONTENT = 2000;

/** Writes an announcement. Open for as long as it is drawn. */
export function NativeImAnnouncementEditor(props: NativeImAnnouncementEditorProps) {
  const { item, busy, error, onClose, onSave } = props;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  // A field is present here once the user has touched it, even if the text ends up as it was.
  // `changesOf` relies on that to leave the other fields out of the change.
  const [edits, setEdits] = useState<Partial<AnnouncementForm>>({});
  // Edits win over the item. Untouched fields follow the `item` prop, so a newer one shows through
  // without disturbing what is being typed.
  const form = { ...toForm(item), ...edits };
  const [problem, setProblem] = useState<MessageKey | null>(null);
  const maxHeight = Math.max(MIN_HEIGHT, useSheetRoom());
  // Decides the button labels: for a published item the draft button reads as unpublishing and the
  // other as plain saving. The statuses they submit stay the same.
  const isPublished = item?.status === 'active';
  // Merges into the latest held edits, so two changes in quick succession don't drop one another.
  const change = (changes: Partial<AnnouncementForm>) =>
    setEdits((held) => ({ ...held, ...changes }));
  // Each press replaces the previous problem, with null if the form is now accepted. `text` is
  // null on refusal, so `onSave` isn't called and the sheet stays open.
  const submit = async (status: ImAnnouncementText['status']) => {
    if (busy) return;
    const { text, problem } = checkAnnouncement(form, status, clock.now());
    setProblem(problem);
    if (text && (await onSave(item ? changesOf(item, edits, text) : text))) onClose();
  };
  return (
    <SheetShell isOpen onClose={onClose} scrollable={false} contentStyle={{ maxHeight }}>
      <SheetHeader
        title={t(item ? 'social.groupAnnouncementEdit' : 'social.groupPublishAnnouncement')}
        onClose={onClose}
        noBorder
      />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        style={styles.scroll}
        contentContainerClassName="gap-[12px] px-[16px] pb-[8px]"
      >
        <Input>
          <InputField
            value={form.title}
            editable={!busy}
            maxLength={MAX_TITLE}
            placeholder={t('social.groupAnnouncementTitle')}
            accessibilityLabel={t('social.groupAnnouncementTitle')}
            onChangeText={(title) => change({ title })}
          />
        </Input>
        <Input>
          <InputField
            multiline
            value={form.content}
            editable={!busy}
            maxLength={MAX_CONTENT}
            placeholder={t('social.groupAnnouncementBody')}
            accessibilityLabel={t('social.groupAnnouncementBody')}
            style={styles.content}
            onChangeText={(content) => change({ content })}
          />
        </Input>
        <ExpiryField
          value={form.expiry}
          disabled={busy}
          onChange={(expiry) => change({ expiry })}
        />
        {[problem && t(problem), error].map((text) =>
          text ? (
            <Text key={text} size="sm" accessibilityRole="alert" style={{ color: errorAccent }}>
              {text}
            </Text>
          ) : null,
        )}
        <View className="flex-row flex-wrap gap-[12px]">
          <AppButton
            text={t(
              isPublished
                ? 'social.groupAnnouncementUnpublish'
                : 'social.groupAnnouncementSaveDraft',
            )}
            variant="outline"
            disabled={busy}
            className="w-auto grow"
            onPress={() => void submit('draft')}
          />
          <AppButton
            text={t(isPublished ? 'common.save' : 'social.groupPublishAnnouncement')}
            disabled={busy}
            className="w-auto grow"
            onPress={() => void submit('active')}
          />
        </View>
      </ScrollView>
    </SheetShell>
  );
}

/**
 * Without an item every field starts empty. A null expiry becomes the empty text that means never;
 * any other is written as local time to the minute, so seconds are lost in the form but not in the
 * item.
 */
function toForm(item: ImGroupAnnouncement | undefined): AnnouncementForm {
  const { title = '', content = '', expiresAt = null } = item ?? {};
  return { title, content, expiry: expiresAt ? formatLocalDateTime(new Date(expiresAt)) : '' };
}

const styles = StyleSheet.create({
  scroll: { flexShrink: 1 },
  content: { minHeight: 120, paddingVertical: 12, textAlignVertical: 'top' },
});
