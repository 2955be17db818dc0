/*
 * Opens an article's page on top of the current one, so going back returns there.
 */
import { router } from 'expo-router';

export function openArticle(articleId: string): void {
  router.push({ pathname: '/im/communities/articles/[articleId]', params: { articleId } });
}
