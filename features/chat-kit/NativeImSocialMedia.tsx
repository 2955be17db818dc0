import { Image } from 'expo-image';
import { useLoadableAddress } from '@/platform/files/useLoadableAddress';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { isVideoURL } from './media/isVideoURL';
import { NativeImVideo } from './NativeImVideo';

interface NativeImSocialMediaProps {
  uri: string;
  /** Told by the address where nobody knows it. */
  mediaType?: 'image' | 'video';
}

/** A picture or film of a post. */
export function NativeImSocialMedia({ uri, mediaType }: NativeImSocialMediaProps) {
  const { actionSurface } = useBrandTokens();
  const address = useLoadableAddress(uri);
  const isVideo = mediaType ? mediaType === 'video' : isVideoURL(uri);
  if (isVideo) return <NativeImVideo uri={uri} />;
  return (
    <Image
      source={address ? { uri: address } : null}
      accessibilityLabel="social-media"
      contentFit="cover"
      style={{ width: '100%', height: '100%', borderRadius: 11, backgroundColor: actionSurface }}
    />
  );
}
