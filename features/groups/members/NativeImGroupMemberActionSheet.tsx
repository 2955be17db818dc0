/*
 * Asks the user to confirm a pending request and passes the answer on with the minutes. The texts
 * chosen for the request decide the form: with a confirm text there are a confirm and a cancel
 * button, without one there is a button for each mute duration. The sheet remembers the last
 * request so that its words stay while it closes. It doesn't clear the request itself.
 */
import '@/ui/i18n/messages/groupMembers';
import { useState } from 'react';
import { View } from 'react-native';
import { NATIVE_IM_MEMBER_MUTE_MINUTES } from '@/im/model/memberPermissions';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import type { GroupMemberActionRequest } from './groupMemberAction';
import { memberActionTexts } from './memberActionTexts';

interface NativeImGroupMemberActionSheetProps {
  /**
   * Null closes the sheet; a new request opens it.
   */
  pending: GroupMemberActionRequest | null;
  onClose: () => void;
  /** The minutes are 0 for who was muted, and given for who is to be. Whoever asked drops the request. */
  onConfirm: (request: GroupMemberActionRequest, minutes?: number) => void;
  scope?: 'group' | 'channel';
}

/**
 * The keys are minutes, as listed in NATIVE_IM_MEMBER_MUTE_MINUTES: 480 is 8 × 60 and 1440 is 24 ×
 * 60. A duration added to that list needs a label here.
 */
const MUTE_LABELS = {
  10: 'social.groupMute10Minutes',
  60: 'social.groupMute1Hour',
  480: 'social.groupMute8Hours',
  1440: 'social.groupMute1Day',
  10080: 'social.groupMute7Days',
  43200: 'social.groupMute30Days',
} as const;

/** Asks before something is done about a member; for a mute also for how long. */
export function NativeImGroupMemberActionSheet(props: NativeImGroupMemberActionSheetProps) {
  const { pending, onClose, onConfirm, scope = 'group' } = props;
  const t = useT();
  // Still seen while the sheet goes away.
  const [last, setLast] = useState(pending);
  // Set during render, so the new request is remembered before it can be dropped. The comparison
  // ends the repeat: on the next pass both are the same object.
  if (pending && last !== pending) setLast(pending);
  const shown = pending ?? last;
  // Before the first request there is nothing to word, so nothing is drawn. The hooks stand above
  // this return because React needs them in each render.
  if (!shown) return null;

  const { title, description, confirm } = memberActionTexts(shown, scope);
  // While the sheet closes its buttons can still be seen, but pending is null by then and a late
  // press does nothing.
  const confirmWith = (minutes?: number) => {
    if (pending) onConfirm(pending, minutes);
  };
  return (
    <SheetShell isOpen={pending !== null} onClose={onClose}>
      <SheetHeader title={t(title)} onClose={onClose} noBorder />
      <View className="gap-[10px] px-[16px] pb-[8px]">
        <Text className="text-center text-fg-secondary">
          {t(description, { name: shown.name })}
        </Text>
        {confirm ? (
          <>
            <AppButton
              text={t(confirm)}
              intent={shown.action === 'kick' ? 'danger' : 'brand'}
              onPress={() => confirmWith(shown.member.muted === true ? 0 : undefined)}
            />
            <AppButton text={t('common.cancel')} variant="outline" onPress={onClose} />
          </>
        ) : (
          NATIVE_IM_MEMBER_MUTE_MINUTES.map((minutes) => {
            const label = t(MUTE_LABELS[minutes]);
            return (
              <AppButton
                key={minutes}
                text={label}
                accessibilityLabel={`${t(title)}: ${label}`}
                variant="outline"
                onPress={() => confirmWith(minutes)}
              />
            );
          })
        )}
      </View>
    </SheetShell>
  );
}
