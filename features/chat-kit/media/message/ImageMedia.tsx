/*
 * Draws a message's picture as a square and opens the preview from it. The addresses that could be
 * drawn are lined up, and pictureSource picks from them, knowing which have failed. A failing
 * address goes onto that list, so the next render can pick another; the first failure also asks
 * for fresh addresses. The preview gets its own choice of address, separate from what the square
 * shows.
 */
import { Image } from 'expo-image';
import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, useWindowDimensions } from 'react-native';
import { useLoadableAddress } from '@/platform/files/useLoadableAddress';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { NativeImImagePreview } from '../../NativeImImagePreview';
import type { ResolveImage } from '../image/ImagePreviewSource';
import { LONG_PRESS_MS, MAX_MEDIA_WIDTH } from './mediaSizes';
import { pictureSource } from './pictureSource';

interface ImageMediaProps {
  uri: string;
  localUri?: string;
  thumbnailUri?: string;
  /** The media service's small copy. */
  signedThumbnailUri?: string;
  /** The media service has none, or doesn't answer. */
  isThumbnailMissing?: boolean;
  /**
   * Names the picture in the cache in place of its address, so a signed address that changes still
   * finds the stored copy.
   */
  fileId?: string;
  /** Asks for fresh addresses; tells whether there are any. */
  refresh?: () => Promise<boolean>;
  resolveOriginal?: ResolveImage;
  /**
   * If it is missing, the preview uses `resolveOriginal` for its first picture and gets no
   * separate original to offer.
   */
  resolvePreview?: ResolveImage;
  maxWidth: number;
  onLongPress?: () => void;
}

/** A picture in its bubble; a press shows it over the whole screen. */
export function ImageMedia(props: ImageMediaProps) {
  const { uri, localUri, fileId, refresh, resolveOriginal, resolvePreview, maxWidth } = props;
  const t = useT();
  const { actionSurface } = useBrandTokens();
  const { secondary } = useTextTokens();
  const { height } = useWindowDimensions();
  const [isOpen, setOpen] = useState(false);
  // A list, since several candidates may fail one after another.
  const [failed, setFailed] = useState<readonly string[]>([]);
  // One refresh for as long as the component is mounted; without this, addresses that keep failing
  // would ask for new ones without end.
  const hasRefreshed = useRef(false);

  // The height counts too: on a window 800 high the side is at most 336. A fixed square also keeps
  // the list from jumping when the picture arrives.
  const side = Math.min(MAX_MEDIA_WIDTH, maxWidth, height * 0.42);
  // With a file id, an address that isn't a local file is left out here, so the square doesn't
  // load it and the preview has to ask a resolver. Without a file id the uri is used as it is.
  const remote = fileId && !uri.startsWith('file:') ? undefined : uri;
  // The phone's own file comes first, then the two small copies, and last the message's own
  // address.
  const candidates = [localUri, props.signedThumbnailUri, props.thumbnailUri, remote];
  const source = pictureSource(candidates, failed);
  const address = useLoadableAddress(source);

  const handleError = async (broken: string) => {
    setFailed((known) => [...known, broken]);
    if (hasRefreshed.current || !refresh) return;
    // Set before the await, so a second failure during the refresh doesn't start another.
    hasRefreshed.current = true;
    // With fresh addresses the one that broke may be tried again; other failures stay on the list.
    if (await refresh()) setFailed((known) => known.filter((item) => item !== broken));
  };
  // This only chooses the words shown when no source is left.
  const hasFailed = props.isThumbnailMissing || failed.length > 0;
  // The small copies are left out, as the preview fills the screen. Undefined is allowed: then the
  // address comes from `resolveUri`.
  const shown = localUri && !failed.includes(localUri) ? localUri : remote;
  return (
    <>
      <Pressable
        accessibilityLabel={t('social.messageImageOpen')}
        onPress={() => {
          Keyboard.dismiss();
          setOpen(true);
        }}
        onLongPress={props.onLongPress}
        delayLongPress={LONG_PRESS_MS}
        style={[styles.square, { width: side, height: side, backgroundColor: actionSurface }]}
      >
        {source && address ? (
          <Image
            source={{ uri: address, cacheKey: fileId && `im-media:${fileId}:thumbnail` }}
            recyclingKey={source}
            cachePolicy="memory-disk"
            contentFit="contain"
            style={StyleSheet.absoluteFill}
            onError={() => void handleError(source)}
          />
        ) : null}
        {source ? null : (
          <Text style={[styles.notice, { color: secondary }]}>
            {t(hasFailed ? 'social.messageImageLoadError' : 'social.messageImageOpen')}
          </Text>
        )}
      </Pressable>
      {isOpen ? (
        <NativeImImagePreview
          uri={shown}
          resolveUri={resolvePreview ?? resolveOriginal}
          resolveOriginal={resolvePreview && resolveOriginal}
          cacheKey={fileId}
          onClose={() => setOpen(false)}
        />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  square: { alignItems: 'center', justifyContent: 'center', borderRadius: 8, overflow: 'hidden' },
  notice: { padding: 12, fontSize: 13, lineHeight: 20, textAlign: 'center' },
});
