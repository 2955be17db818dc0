import { Redirect } from 'expo-router';

/** All parts of the UI kit on one page; development runs only. */
export default function GalleryRoute() {
  if (!__DEV__) return <Redirect href="/" />;
  const { Gallery } = require('@/ui/gallery/Gallery') as typeof import('@/ui/gallery/Gallery');
  return <Gallery />;
}
