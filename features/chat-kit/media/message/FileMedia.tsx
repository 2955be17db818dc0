/*
 * Shows a file as a card whose one press has two meanings, depending on whether a fetch is under
 * way. A press on the idle card asks for the file's address, lets the media resource fetch it and
 * hands the local result to openLocalMedia; a press during the fetch cancels it. Icon, label and
 * notice all follow the resource's `busy`, `error` and `progress`.
 */
import FileGlyph from 'lucide-react-native/icons/file';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { formatProgress } from '../formatProgress';
import { openLocalMedia } from '../openLocalMedia';
import { useNativeImMediaResource } from '../useNativeImMediaResource';
import { LONG_PRESS_MS, MAX_MEDIA_WIDTH } from './mediaSizes';

interface FileMediaProps {
  uri: string;
  localUri?: string;
  name: string;
  fileId?: string;
  /** Nobody could tell where the file lies. */
  hasNoAddress: boolean;
  /**
   * Asked at each press that opens, not while drawing; undefined means there is nothing to fetch.
   */
  resolveOriginal: () => Promise<string | undefined>;
  maxWidth: number;
  onLongPress?: () => void;
}

/** A file's card: a press fetches and opens it, another one stops that. */
export function FileMedia(props: FileMediaProps) {
  const { uri, localUri, name, fileId, resolveOriginal, maxWidth } = props;
  const t = useT();
  const { actionSurface } = useBrandTokens();
  const text = useTextTokens();
  // The arguments go by position: the fourth, where VoiceMedia says 'audio', stays undefined here.
  const { busy, error, progress, run, cancel } = useNativeImMediaResource(
    uri,
    localUri,
    name,
    undefined,
    fileId,
  );
  const open = async () => {
    const source = await resolveOriginal();
    // Without an address no fetch starts, and `hasNoAddress` is what can still bring up the
    // failure notice.
    if (!source) return;
    // `isWanted` goes along so that openLocalMedia can ask whether the file is still wanted before
    // it opens anything.
    await run((media, isWanted) => openLocalMedia(media.uri, media.mimeType, isWanted), source);
  };
  // Serves twice: as the button's spoken label and as the visible notice, there with the progress
  // behind it. A progress of 0.42 adds " 42%", null adds nothing.
  const cancelText = t('social.mediaCancelDownload');
  // While a new try runs, an earlier failure stays hidden, so the card shows either the progress
  // or the failure.
  const hasFailed = !busy && (error || props.hasNoAddress);
  return (
    <Pressable
      accessibilityLabel={busy ? cancelText : name}
      onPress={busy ? cancel : () => void open()}
      onLongPress={props.onLongPress}
      delayLongPress={LONG_PRESS_MS}
      style={[
        styles.card,
        { width: Math.min(MAX_MEDIA_WIDTH, maxWidth), backgroundColor: actionSurface },
      ]}
    >
      {busy ? <Spinner size="small" /> : <Icon as={FileGlyph} size={21} color={text.primary} />}
      <View style={styles.label}>
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        {busy || hasFailed ? (
          <Text style={[styles.notice, { color: text.secondary }]}>
            {busy ? `${cancelText}${formatProgress(progress)}` : t('social.mediaDownloadFailed')}
          </Text>
        ) : null}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    padding: 10,
    marginBottom: 5,
    borderRadius: 12,
  },
  label: { flex: 1 },
  name: { fontSize: 14, lineHeight: 20 },
  notice: { fontSize: 12, lineHeight: 17 },
});
