/*
 * Splits a draft's scope into kind and id, then picks the page for the kind and the param name
 * under which that page gets the id.
 */
import type { Href } from 'expo-router';

/**
 * No colon may stand in the id: 'message:THREAD:h1' gives 'message:THREAD' and 'h1', while
 * 'thread:a:b' doesn't match at all.
 */
const SCOPE = /^(channel|thread|article|event|message:CHANNEL|message:THREAD):([^:]+)$/;

/** Where something that was left unsent can be sent; undefined for what no page here sends. */
export function recoveryRoute(scope: string): Href | undefined {
  // Without a match, kind is undefined and the switch ends in its default.
  const [, kind, id = ''] = SCOPE.exec(scope) ?? [];
  switch (kind) {
    case 'channel':
      return { pathname: '/im/communities/channels/new', params: { communityId: id } };
    case 'thread':
      return { pathname: '/im/communities/threads/new', params: { channelId: id } };
    case 'article':
      return { pathname: '/im/communities/articles/new', params: { channelId: id } };
    case 'event':
      return {
        pathname: '/im/communities/channels/[channelId]',
        params: { channelId: id, recoverEvent: '1' },
      };
    case 'message:CHANNEL':
      return { pathname: '/im/communities/channels/[channelId]/chat', params: { channelId: id } };
    case 'message:THREAD':
      return { pathname: '/im/communities/threads/[threadId]', params: { threadId: id } };
    default:
      return undefined;
  }
}
