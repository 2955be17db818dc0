/*
 * Lists the downloaded translation models with a delete button for each. `useDownloadedModels`
 * does the loading and removing; this component turns its flags into a spinner, an alert, a note
 * for an empty list, or rows.
 */
import Trash2 from 'lucide-react-native/icons/trash-2';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { languageName } from './languageName';
import { useDownloadedModels } from './useDownloadedModels';

interface ModelListProps {
  /**
   * Passed on to `useDownloadedModels`; the settings hand in their own check of whether the
   * translation still counts.
   */
  isCurrent: () => boolean;
  /** A translation may need them now. */
  isBusy: boolean;
}

/** The languages on the phone, and a way to be rid of them. */
export function ModelList({ isCurrent, isBusy }: ModelListProps) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { muted, secondary } = useTextTokens();
  // `models` may be absent, and then neither rows nor the empty note appear. The note needs a list
  // that has loaded without failure and has length 0.
  const { models, isLoading, hasFailed, remove } = useDownloadedModels(isCurrent);
  // Locks every delete button during a translation or a load, so a model isn't removed while it
  // may be in use. The icons turn muted along with it.
  const isLocked = isBusy || isLoading;
  return (
    <View className="gap-[4px]">
      {isLoading ? <Spinner size="small" /> : null}
      {hasFailed ? (
        <Text role="alert" size="sm" style={{ color: errorAccent }}>
          {t('messageTranslation.modelsFailed')}
        </Text>
      ) : null}
      {!isLoading && !hasFailed && models?.length === 0 ? (
        <Text size="sm" className="text-fg-muted">
          {t('messageTranslation.noModels')}
        </Text>
      ) : null}
      {models?.map((code) => {
        // Also goes into the button's label, so a screen reader tells which language a bin icon
        // deletes.
        const language = languageName(code, t);
        return (
          <View key={code} className="flex-row items-center">
            <Text className="flex-1">{language}</Text>
            <Pressable
              accessibilityLabel={t('messageTranslation.deleteModel', { language })}
              disabled={isLocked}
              className="items-center justify-center active:opacity-70"
              style={{ width: MIN_TOUCH_TARGET_SIZE, height: MIN_TOUCH_TARGET_SIZE }}
              onPress={() => remove(code)}
            >
              <Icon as={Trash2} size={18} color={isLocked ? muted : secondary} />
            </Pressable>
          </View>
        );
      })}
    </View>
  );
}
