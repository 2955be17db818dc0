/*
 * Offers to drop or save the picture that waits in the editor's draft. Both presses go to the
 * editor, and the outcome comes back through the page view.
 */
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { PillButton } from './PillButton';
import type { ProfileEditorView } from './useProfileEditor';

/** For a picture that was chosen, but isn't saved. */
export function AvatarButtons({ page }: { page: ProfileEditorView }) {
  const t = useT();
  const { editor, draft } = page;
  // Neither button works during a save or while a picture is being picked, so the draft isn't
  // dropped or saved in the middle of either.
  const isBusy = draft.isSaving || draft.isPicking;
  return (
    <View className="flex-row gap-[4px]">
      <PillButton
        label={t('common.cancel')}
        disabled={isBusy}
        onPress={() => void editor.dropAvatar()}
      />
      <PillButton
        isMain
        label={t('common.save')}
        disabled={isBusy}
        onPress={() => void editor.saveAvatar()}
      />
    </View>
  );
}
