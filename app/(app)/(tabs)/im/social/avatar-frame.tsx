/*
 * Reuses the social progress screen, limited to avatar frames by framesOnly.
 */
import { NativeImSocialProgressScreen } from '@/features/social/NativeImSocialProgressScreen';

export default function AvatarFrameRoute() {
  return <NativeImSocialProgressScreen framesOnly />;
}
