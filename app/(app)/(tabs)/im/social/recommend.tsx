/*
 * Opens recommendations with a userId, a uid, both or neither, since each is read as an optional
 * parameter.
 */
import { NativeImRecommendScreen } from '@/features/contacts/NativeImRecommendScreen';
import { useOptionalRouteText } from '@/ui/navigation/useRouteText';

export default function RecommendRoute() {
  return (
    <NativeImRecommendScreen
      userId={useOptionalRouteText('userId')}
      uid={useOptionalRouteText('uid')}
    />
  );
}
