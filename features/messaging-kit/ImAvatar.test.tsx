import { render } from '@testing-library/react-native';
import { IM_MEDIA_CDN_HOST } from '@/config/messaging';
import { ImAvatar } from './ImAvatar';

const STRANGE = 'https://stranger.example/who-looks.png';

test.each([
  ['group', `https://${IM_MEDIA_CDN_HOST}/a.png`, true],
  ['group', STRANGE, false],
  ['user', STRANGE, true],
] as const)('of a %s the picture at %s loads by itself: %s', (kind, uri, expected) => {
  const avatar = render(<ImAvatar kind={kind} uri={uri} name="Hikers" />);
  expect(JSON.stringify(avatar.toJSON()).includes(uri)).toBe(expected);
});
