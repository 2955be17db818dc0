import { CommunityHomeEntry } from '../../groups/CommunityHomeEntry';
import { NativeImCommunityRecommendations } from '../../groups/NativeImCommunityRecommendations';

/** What stands under the chats, and scrolls with them. */
export function HomeFoot() {
  return (
    <>
      <CommunityHomeEntry />
      <NativeImCommunityRecommendations />
    </>
  );
}
