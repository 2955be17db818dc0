import type { SubscribeIncomingLinks } from './types';

/** No browser hands links to a page: the stand-in's sites, opened from here, post theirs. */
export const subscribeIncomingLinks: SubscribeIncomingLinks = (listener) => {
  const onMessage = ({ data }: MessageEvent) => {
    if (typeof data?.zantIncomingLink === 'string') listener(data.zantIncomingLink);
  };
  window.addEventListener('message', onMessage);
  return () => window.removeEventListener('message', onMessage);
};
