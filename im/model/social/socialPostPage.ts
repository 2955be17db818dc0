import type { ImSocialPost } from './socialPost';

/** What the next page brings comes after the list; posts that moved onto it are there already. */
export function mergeSocialPostPage(
  posts: readonly ImSocialPost[],
  page: readonly ImSocialPost[],
): readonly ImSocialPost[] {
  return [...posts, ...page.filter(({ id }) => !posts.some((post) => post.id === id))];
}

/** The list with the page's copies of its posts. What hasn't changed stays the same object. */
export function updateSocialPosts(
  posts: readonly ImSocialPost[],
  page: readonly ImSocialPost[],
): readonly ImSocialPost[] {
  const updated = posts.map((post) => {
    const fresh = page.find(({ id }) => id === post.id);
    return fresh && JSON.stringify(fresh) !== JSON.stringify(post) ? fresh : post;
  });
  return updated.some((post, index) => post !== posts[index]) ? updated : posts;
}
