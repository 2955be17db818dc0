/*
 * Opens the thread editor by threadId; new threads have a screen of their own.
 */
import { CommunityThreadEditorScreen } from '@/features/communities/CommunityThreadEditorScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function ThreadEditorRoute() {
  return <CommunityThreadEditorScreen threadId={useRouteText('threadId')} />;
}
