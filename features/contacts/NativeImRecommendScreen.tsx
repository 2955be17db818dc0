import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImRecommendScreenProps {
  /** Whom to recommend: by messaging id, or by public id. */
  userId?: string;
  uid?: string;
}

export function NativeImRecommendScreen(_props: NativeImRecommendScreenProps) {
  return <ScreenNotThereYet />;
}
