/*
 * Turns a message into the view that fits its media, inside an error boundary so that one broken
 * attachment doesn't take the chat down. The model first reduces the message to a media
 * description. Older media that is lost or survives as a thumbnail gets a notice; the rest goes
 * through a hook that looks up addresses and then to the view for its kind. The callbacks of that
 * hook are handed down so that the views can ask for addresses themselves.
 */
import '@/ui/i18n/messages/messagingMedia';
import { View } from 'react-native';
import { shownMessageText } from '@/im/model/attachmentText';
import { type NativeImMessageMedia, nativeImMessageMedia } from '@/im/model/legacyMedia';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { FeatureErrorBoundary } from '@/ui/errors/FeatureErrorBoundary';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { FileMedia } from './media/message/FileMedia';
import { ImageMedia } from './media/message/ImageMedia';
import { LegacyMediaNotice } from './media/message/LegacyMediaNotice';
import { MAX_MEDIA_WIDTH } from './media/message/mediaSizes';
import { pictureSource } from './media/message/pictureSource';
import { useMessageMediaSources } from './media/message/useMessageMediaSources';
import { VoiceMedia } from './media/message/VoiceMedia';
import { NativeImVideo } from './NativeImVideo';

interface ImMessageMediaProps {
  message: NativeImMessage;
  /** Of the bubble's content, in points. */
  maxWidth: number;
  onLongPress?: () => void;
}

/** The picture, film, voice message or file of a message; nothing for one without. */
export function ImMessageMedia(props: ImMessageMediaProps) {
  const { message } = props;
  // Two keys hang on this result. The boundary resets when the message or its address changes, so
  // a new address gets another chance after an error. The content remounts when the file id
  // changes, or the address if there is no id; a new address for the same file therefore keeps the
  // state of the mounted view.
  const media = nativeImMessageMedia(message);
  if (!media) return null;
  return (
    <FeatureErrorBoundary
      code="APP-MEDIA-001"
      inline
      resetKey={`${message.id}:${message.mediaUri ?? ''}`}
    >
      {media.legacyStatus === 'unavailable' || media.legacyStatus === 'thumbnail-only' ? (
        <LostMedia {...props} media={media} />
      ) : (
        <MediaContent
          key={`${message.id}:${message.mediaFileId ?? media.uri}`}
          {...props}
          media={media}
        />
      )}
    </FeatureErrorBoundary>
  );
}

interface ContentProps extends ImMessageMediaProps {
  media: NativeImMessageMedia;
}

/** Media of the older history, of which a small picture is left at most. */
function LostMedia({ message, media, maxWidth, onLongPress }: ContentProps) {
  const t = useT();
  const { thumbnailUri } = media;
  // Nothing is left to draw here, so the file name stands in, or the text that the message would
  // show elsewhere.
  if (media.legacyStatus === 'unavailable') {
    return (
      <LegacyMediaNotice
        message={message}
        notice={t('social.legacyMediaUnavailable')}
        maxWidth={maxWidth}
      >
        <Text style={{ fontSize: 14, lineHeight: 21 }}>
          {message.fileName ?? shownMessageText(message, t)}
        </Text>
      </LegacyMediaNotice>
    );
  }
  // Only thumbnail-only media gets this far. Without a thumbnail address the notice stands alone.
  return (
    <LegacyMediaNotice
      message={message}
      notice={t('social.legacyMediaThumbnailOnly')}
      maxWidth={maxWidth}
    >
      {thumbnailUri ? (
        <ImageMedia uri={thumbnailUri} maxWidth={maxWidth} onLongPress={onLongPress} />
      ) : null}
    </LegacyMediaNotice>
  );
}

function MediaContent({ message, media, maxWidth, onLongPress }: ContentProps) {
  const { kind, uri, localUri, thumbnailUri } = media;
  const { id, mediaFileId, fileName, duration } = message;
  const t = useT();
  // Has to run before the return below, since hooks must be called in the same order on every
  // render.
  const sources = useMessageMediaSources(message, kind);
  if (!uri) return null;
  const { variants, hasFailed, resolveOriginal } = sources;
  // What picture, voice and file views share. The video takes resolveSources instead of
  // resolveOriginal and gets its width from the box around it.
  const common = { uri, localUri, maxWidth, resolveOriginal };
  switch (kind) {
    // The thumbnail counts as missing only once the lookup has failed or has answered without one.
    // While variants is still undefined and nothing failed, it is merely not known yet.
    case 'image':
      return (
        <ImageMedia
          {...common}
          thumbnailUri={thumbnailUri}
          signedThumbnailUri={variants?.thumbnail?.url}
          isThumbnailMissing={hasFailed || (variants !== undefined && !variants.thumbnail)}
          fileId={mediaFileId}
          refresh={sources.refresh}
          resolvePreview={sources.resolvePreview}
          onLongPress={onLongPress}
        />
      );
    case 'voice':
      return (
        <VoiceMedia
          {...common}
          duration={duration}
          hasNoAddress={hasFailed}
          onLongPress={onLongPress}
        />
      );
    // The box has a fixed height and never gets wider than the bubble. The cache key prefers the
    // file id, which doesn't depend on the address, and falls back to the message id. The poster
    // is chosen from the message's own thumbnail and the one looked up.
    case 'video':
      return (
        <View
          style={{
            width: Math.min(MAX_MEDIA_WIDTH, maxWidth),
            height: 160,
            marginBottom: 5,
            borderRadius: 12,
            overflow: 'hidden',
          }}
        >
          <NativeImVideo
            uri={uri}
            localUri={localUri}
            name={fileName}
            cacheKey={mediaFileId ?? id}
            thumbnail={pictureSource([thumbnailUri, variants?.poster?.url], [])}
            resolveSources={sources.resolveSources}
            onLongPress={onLongPress}
          />
        </View>
      );
    // Takes files and any kind without a case above, so unknown media still shows up under a name.
    default:
      return (
        <FileMedia
          {...common}
          name={fileName ?? shownMessageText(message, t)}
          fileId={mediaFileId}
          hasNoAddress={hasFailed}
          onLongPress={onLongPress}
        />
      );
  }
}
