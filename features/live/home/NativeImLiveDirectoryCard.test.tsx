/*
 * Checks that a directory card has the room's cover address in its rendered output when the cover
 * lies on the media host, and leaves it out for a foreign host.
 */
import { render } from '@testing-library/react-native';
import { IM_MEDIA_CDN_HOST } from '@/config/messaging';
import { parseImLiveDirectoryRoom } from '@/im/model/live/liveDirectoryRoom';
import { initI18n } from '@/ui/i18n/i18n';
import { NativeImLiveDirectoryCard } from './NativeImLiveDirectoryCard';

test.each([
  [`https://${IM_MEDIA_CDN_HOST}/cover`, true],
  ['https://stranger.example/cover', false],
])('a cover at %s loads by itself: %s', (coverUri, expected) => {
  initI18n();
  const room = parseImLiveDirectoryRoom({ id: 'r', name: 'Songs', creatorUserId: 'u', coverUri });
  // Narrows the type for the render below, and stops the test when the parser refuses the room.
  if (!room) throw new Error('It is no room');
  const unknown = {
    group: undefined,
    profile: undefined,
    onlineCount: undefined,
    viewerCount: undefined,
    categoryName: undefined,
  };
  const card = render(
    <NativeImLiveDirectoryCard room={room} {...unknown} onOpen={() => undefined} />,
  );
  // Searches the whole rendered tree as text, so the address is found whichever element bears it.
  expect(JSON.stringify(card.toJSON()).includes(coverUri)).toBe(expected);
});
