/*
 * Shows a group's QR code on a card that can be saved as an image, or a short text when no code
 * can be made. The sheet derives the code from the group's id in each render, and the inner
 * component joins the card with the hook that saves it.
 */
import '@/ui/i18n/messages/groupJoining';
import '@/ui/i18n/messages/groupInvite';
import { useRef } from 'react';
import { View } from 'react-native';
import { createImQrCode } from '@/im/model/imQrCode';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import { appInfo } from '@/platform/app-info/appInfo';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { NativeImQrCard } from '../../../messaging-kit/NativeImQrCard';
import { recordText } from '../../../messaging-kit/recordText';
import { useNativeImQrSave } from '../../../messaging-kit/useNativeImQrSave';

interface NativeImGroupQrSheetProps {
  group: ImGroupRecord;
  onClose: () => void;
}

/** The code by which people find the group. Open for as long as it is drawn. */
export function NativeImGroupQrSheet({ group, onClose }: NativeImGroupQrSheetProps) {
  const t = useT();
  // Decides between card and text. The code is also the `key` of the card's component, so another
  // group's code mounts it anew, with a fresh ref and save state.
  const code = codeOf(group.id);
  return (
    <SheetShell isOpen onClose={onClose}>
      <SheetHeader title={t('social.groupQrCode')} onClose={onClose} noBorder />
      <View className="px-[20px] pb-[8px]">
        {code ? (
          <GroupCode key={code} code={code} group={group} />
        ) : (
          <Text className="py-[24px] text-center text-fg-secondary">
            {t('social.groupInviteLinkUnavailable')}
          </Text>
        )}
      </View>
    </SheetShell>
  );
}

/**
 * A component of its own, so that the ref and the save hook exist only when there is a code; they
 * couldn't be called conditionally in the sheet.
 */
function GroupCode({ code, group }: { code: string; group: ImGroupRecord }) {
  const t = useT();
  // Shared by two sides: the card attaches it to its view, and the save hook gets the same ref to
  // reach that view.
  const card = useRef<View>(null);
  const saving = useNativeImQrSave(card, code);
  return (
    <NativeImQrCard
      value={code}
      title={recordText(group, 'name')}
      subtitle={recordText(group, 'groupNo')}
      hint={t(group.visibility === 'private' ? 'social.groupQrPrivateHint' : 'social.groupQrHint')}
      captureRef={card}
      saving={saving}
    />
  );
}

/** Null for an id that no code can carry. */
function codeOf(groupId: string): string | null {
  // `createImQrCode` may throw. During rendering that would take down the whole sheet, so it
  // becomes null here.
  try {
    return createImQrCode({ kind: 'group', groupId }, appInfo.linkScheme);
  } catch {
    return null;
  }
}
