import { Image, type ImageSource } from 'expo-image';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

interface AvatarPictureProps {
  /** A number for a picture of the app's own. */
  source: ImageSource | number;
  /** Tells pictures apart where a row is used again for somebody else. */
  pictureKey: string;
  /** Stands in while it loads. */
  children?: React.ReactNode;
  onError?: () => void;
}

export function AvatarPicture({ source, pictureKey, children, onError }: AvatarPictureProps) {
  const [shownKey, setShownKey] = useState('');
  return (
    <>
      {shownKey === pictureKey ? null : children}
      <Image
        source={source}
        recyclingKey={pictureKey}
        cachePolicy="memory-disk"
        contentFit="cover"
        style={StyleSheet.absoluteFill}
        onLoad={() => setShownKey(pictureKey)}
        onError={onError}
      />
    </>
  );
}
