/*
 * Draws a film over the whole screen with its controls in the footer. All state and actions come
 * from useVideoPreview; the parts here merely choose what to show for playing, waiting, failed,
 * unloaded and saving. The same resource drives the spinner, the progress text and the cancel
 * button, so these change together. While the screen stands, the device may be turned.
 */
import Download from 'lucide-react-native/icons/download';
import { StyleSheet, View } from 'react-native';
import { VideoView } from '@/platform/video/video';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import { formatProgress } from '../formatProgress';
import { MediaScreen } from '../MediaScreen';
import { useFreeOrientation } from './useFreeOrientation';
import { useVideoPreview, type VideoPreviewInput } from './useVideoPreview';

interface VideoPreviewProps extends VideoPreviewInput {
  onClose: () => void;
}

/** A film over the whole screen. */
export function VideoPreview({ onClose, ...video }: VideoPreviewProps) {
  const t = useT();
  // The close function goes to two places: the hook calls it when the view becomes inactive, and
  // the screen below when the user closes it.
  const preview = useVideoPreview(video, onClose);
  const { player, resource, hasFailed } = preview;
  useFreeOrientation();
  // A download counts as waiting just as loading does, but a failure hides the spinner so that it
  // does not turn beside the failure notice. The overlay ignores touches, which leaves the
  // player's controls within reach.
  const isWaiting = (resource.busy || preview.isLoading) && !hasFailed;
  return (
    <MediaScreen
      title={video.name || t('social.messageVideoFullscreen')}
      onClose={onClose}
      footerWidth={520}
      footer={<VideoControls {...preview} />}
    >
      {player ? <VideoView player={player} hasControls style={styles.film} /> : null}
      {isWaiting ? (
        <View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.waiting]}>
          <Spinner />
          <Text style={styles.notice}>{formatProgress(resource.progress).trim()}</Text>
        </View>
      ) : null}
    </MediaScreen>
  );
}

/**
 * The blocks are judged one by one and can appear together. After a cancelled download the film is
 * unloaded and nothing is busy, so the resume button appears; it calls the same load as retry. A
 * failed download shows two notices, since its error also marks the film as failed. While a
 * download runs, saving and opening elsewhere are disabled and cancel appears.
 */
function VideoControls(preview: ReturnType<typeof useVideoPreview>) {
  const { resource, hasFailed, isUnloaded, saveStatus, load } = preview;
  // This error comes from the download, whereas hasFailed speaks of the film itself.
  const { busy, error, progress, cancel } = resource;
  // The save notice builds its text key from the status: "saved" reads
  // social.messageVideoSave_saved, and "permission" has a text of its own. With "idle" there is no
  // notice.
  const t = useT();
  const text = useTextTokens();
  return (
    <>
      {isUnloaded && !busy ? (
        <AppButton
          size="sm"
          intent="neutral"
          text={t('social.mediaResumePlayback')}
          onPress={() => void load()}
        />
      ) : null}
      {hasFailed ? (
        <>
          <Text style={styles.notice}>{t('social.mediaPlaybackFailed')}</Text>
          <AppButton
            size="sm"
            intent="neutral"
            text={t('social.retry')}
            onPress={() => void load()}
          />
          <AppButton
            size="sm"
            intent="neutral"
            text={t('social.mediaOpenExternal')}
            disabled={busy}
            onPress={() => void preview.openElsewhere()}
          />
        </>
      ) : null}
      <AppButton
        intent="neutral"
        text={t(busy ? 'social.messageVideoSaving' : 'social.messageVideoSave')}
        leadingIcon={<Icon as={Download} color={text.primary} />}
        disabled={busy}
        onPress={() => void preview.save()}
      />
      {busy ? (
        <AppButton
          size="sm"
          variant="ghost"
          intent="neutral"
          text={`${t('social.mediaCancelDownload')}${formatProgress(progress)}`}
          onPress={cancel}
        />
      ) : null}
      {error ? <Text style={styles.notice}>{t('social.mediaDownloadFailed')}</Text> : null}
      {saveStatus === 'idle' ? null : (
        <Text accessibilityLiveRegion="polite" style={styles.notice}>
          {t(`social.messageVideoSave_${saveStatus}`)}
        </Text>
      )}
    </>
  );
}

/**
 * The film fills the space the screen leaves it, and the waiting overlay is laid over that same
 * area.
 */
const styles = StyleSheet.create({
  film: { flex: 1 },
  waiting: { alignItems: 'center', justifyContent: 'center', gap: 8 },
  notice: { fontSize: 13, lineHeight: 20, textAlign: 'center' },
});
