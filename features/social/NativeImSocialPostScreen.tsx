import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImSocialPostScreenProps {
  postId?: string;
}

export function NativeImSocialPostScreen(_props: NativeImSocialPostScreenProps) {
  return <ScreenNotThereYet />;
}
