/*
 * Checks that attachmentUrl returns the service's own media address unchanged, and undefined for a
 * foreign origin, another scheme, a user name in the address, a path outside the media folder and
 * a value that isn't a string.
 */
import { getRealtimeApiOrigin } from '@/im/requests/topics/realtimeApiOrigin';
import { attachmentUrl } from './readAttachment';

const file = '/im/transport/media/a.jpg?key=b';

test("only files of the service itself are shown, whatever a message's sender made of it", () => {
  const origin = getRealtimeApiOrigin();
  const own = `${origin}${file}`;
  expect(attachmentUrl({ remote: own })).toBe(own);
  const refused = [
    { imageUri: `https://stranger.example${file}`, remote: own },
    { remote: own.replace('https:', 'http:') },
    { remote: own.replace('://', '://somebody@') },
    { fileUrl: `${origin}/account/delete` },
    { remote: ['javascript:alert(1)'] },
  ];
  for (const content of refused) expect(attachmentUrl(content)).toBeUndefined();
});
