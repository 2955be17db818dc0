/*
 * Shows one picture or film of a post in the space its parent gives. Films are handed on at once;
 * a picture passes a check of its address first, and where that says no, a button stands in its
 * place until it is pressed. The press is remembered here alone, so it is forgotten when the
 * component unmounts.
 */
import '@/ui/i18n/messages/messagingMedia';
import { Image } from 'expo-image';
import { useState } from 'react';
import { mayLoadUnasked } from '@/im/transport/media/mayLoadUnasked';
import { useLoadableAddress } from '@/platform/files/useLoadableAddress';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { isVideoURL } from './media/isVideoURL';
import { NativeImVideo } from './NativeImVideo';

interface NativeImSocialMediaProps {
  uri: string;
  /** Told by the address where nobody knows it. */
  mediaType?: 'image' | 'video';
}

/** A picture or film of a post. A picture that lies elsewhere waits for a press. */
export function NativeImSocialMedia({ uri, mediaType }: NativeImSocialMediaProps) {
  const t = useT();
  const { actionSurface } = useBrandTokens();
  const address = useLoadableAddress(uri);
  // Keeps the address that was pressed rather than a yes or no. If `uri` goes from A to B after a
  // press, A no longer matches, and B has to be asked for itself.
  const [askedUri, setAskedUri] = useState('');
  // A given type outweighs the address, which is looked at only without one.
  const isVideo = mediaType ? mediaType === 'video' : isVideoURL(uri);
  if (isVideo) return <NativeImVideo uri={uri} />;
  if (uri !== askedUri && !mayLoadUnasked(uri)) {
    return (
      <Pressable
        className="h-full w-full items-center justify-center rounded-[11px] bg-brand-page-bg p-[12px] active:opacity-70"
        onPress={() => setAskedUri(uri)}
      >
        <Text size="sm" className="text-center text-fg-secondary">
          {t('social.messageImageOpen')}
        </Text>
      </Pressable>
    );
  }
  // While there is no loadable address the source is null, and the tile shows just its background
  // colour.
  return (
    <Image
      source={address ? { uri: address } : null}
      accessibilityLabel="social-media"
      contentFit="cover"
      style={{ width: '100%', height: '100%', borderRadius: 11, backgroundColor: actionSurface }}
    />
  );
}
