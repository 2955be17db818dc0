/*
 * Draws the title field and the cover chooser of a live room's form. The form owns both values:
 * typed text is cut to a valid title before it is reported, and a picked or removed cover is
 * reported by useLiveCoverPicker, which gets these props whole. While a picture is being picked or
 * prepared, the title, the chooser and the remove button are locked together. A picture that could
 * not be used leaves an alert under the cover.
 */
import '@/ui/i18n/messages/liveDetails';
import { Image } from 'expo-image';
import ImagePlus from 'lucide-react-native/icons/image-plus';
import Trash from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { cutLiveTitle, MAX_LIVE_TITLE } from '@/im/model/live/liveCreation';
import { useLoadableAddress } from '@/platform/files/useLoadableAddress';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { styles } from './liveSheetStyles';
import { useLiveCoverPicker } from './useLiveCoverPicker';

interface NativeImLiveDetailsFieldsProps {
  /** Whether the form that shows the fields still counts. */
  isCurrent: () => boolean;
  /**
   * Shown as given; only typed text passes through the cut, so the form should hold a title within
   * the limit.
   */
  name: string;
  /** A local file or the service's address; left out where there is none. */
  coverUri?: string;
  /**
   * Locks the fields from outside, for instance while the form is being sent; the picker's own
   * work locks them as well.
   */
  disabled: boolean;
  onNameChange: (name: string) => void;
  /**
   * Receives the address of the prepared picture, or null when the cover is removed.
   */
  onCoverChange: (uri: string | null) => void;
  /**
   * Called with true when picking begins and with false when it ends, but the false is left out if
   * the form no longer counts by then.
   */
  onPickingChange: (isPicking: boolean) => void;
}

const FONT_SIZE = 13;
/** In units of the text, of which a character may take two. */
const MAX_UNITS = 80;

/** The title and the cover of a live room. */
export function NativeImLiveDetailsFields(props: NativeImLiveDetailsFieldsProps) {
  // The counter takes whole characters while maxLength takes text units, so the two can differ: an
  // emoji of two units counts as one. The field therefore allows 80 units, and cutLiveTitle does
  // the exact cut on each change.
  const { name, coverUri, disabled, onNameChange } = props;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { muted } = useTextTokens();
  const { busy, isInvalid, pick, remove } = useLiveCoverPicker(props);
  // Called even without a cover, because hooks must run in the same order on each render. The
  // picture itself is drawn only when there is an address.
  const coverAddress = useLoadableAddress(coverUri);
  // Busy is included so that the cover cannot be removed while a new one is on its way.
  const isLocked = disabled || busy;
  // Serves as the visible text and the spoken label, so the two always agree.
  const pickLabel = t(coverUri ? 'social.liveChangeCover' : 'social.liveChooseCover');
  return (
    <>
      <View style={styles.field}>
        <View style={styles.fieldHeading}>
          <Text style={styles.label}>{t('social.liveBroadcastTitle')}</Text>
          <Text style={[styles.counter, { color: muted }]}>
            {`${Array.from(name).length}/${MAX_LIVE_TITLE}`}
          </Text>
        </View>
        <Input isDisabled={isLocked} style={styles.nameInput}>
          <InputField
            accessibilityLabel={t('social.liveBroadcastTitle')}
            placeholder={t('social.liveBroadcastTitle')}
            maxLength={MAX_UNITS}
            returnKeyType="done"
            style={{ fontSize: FONT_SIZE }}
            value={name}
            onChangeText={(text) => onNameChange(cutLiveTitle(text))}
          />
        </Input>
      </View>
      <View style={styles.field}>
        <Text style={styles.label}>{t('social.liveCover')}</Text>
        <View className="flex-row items-center gap-[8px]">
          <Pressable
            accessibilityLabel={pickLabel}
            disabled={isLocked}
            className="min-h-[58px] min-w-0 flex-1 flex-row items-center gap-[12px] rounded-[14px] bg-brand-action-surface px-[14px] py-[8px] active:opacity-70 disabled:opacity-50"
            onPress={() => void pick()}
          >
            {coverUri ? (
              <Image source={coverAddress} contentFit="cover" style={coverStyles.preview} />
            ) : null}
            {busy ? <Spinner size="small" /> : <Icon as={ImagePlus} size={18} />}
            <Text className="min-w-0 flex-1" style={styles.choiceTitle}>
              {pickLabel}
            </Text>
          </Pressable>
          {coverUri ? (
            <Pressable
              accessibilityLabel={t('social.liveRemoveCover')}
              disabled={isLocked}
              className="active:opacity-70 disabled:opacity-50"
              style={styles.close}
              onPress={remove}
            >
              <Icon as={Trash} size={18} className="text-fg-muted" />
            </Pressable>
          ) : null}
        </View>
        {isInvalid ? (
          <Text role="alert" style={[styles.hint, { color: errorAccent }]}>
            {t('social.liveCoverInvalid')}
          </Text>
        ) : null}
      </View>
    </>
  );
}

/**
 * Width and height are fixed, so the row does not jump when the picture arrives.
 */
const coverStyles = StyleSheet.create({ preview: { width: 68, height: 42, borderRadius: 8 } });
