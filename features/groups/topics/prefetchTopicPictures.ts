import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { mayLoadUnasked } from '@/im/transport/media/mayLoadUnasked';
import { prefetchUniqueImageUris } from '@/ui/icons/cachedImages';

/** Loads what the rows will show ahead of them. */
export function prefetchTopicPictures(topics: readonly GroupTopic[]): void {
  const uris = topics.map(({ profile }) => profile?.portraitUri ?? '');
  prefetchUniqueImageUris(uris.filter(mayLoadUnasked));
}
