/*
 * Checks which candidate address gets drawn while the deployment counts as self-hosted production:
 * a local file or the media host is accepted, failed and missing entries are skipped, and foreign
 * or plain http hosts are passed over.
 */
import { IM_MEDIA_CDN_HOST } from '@/config/messaging';
import { pictureSource } from './pictureSource';

jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  isProductionSelfHostedDeployment: () => true,
}));

const ours = `https://${IM_MEDIA_CDN_HOST}/a.jpg`;

test.each([
  [['file:///a.jpg', ours], [], 'file:///a.jpg'],
  [['file:///a.jpg', ours], ['file:///a.jpg'], ours],
  [[undefined, 'im-media:abc', 'https://stranger.example/who-looks.jpg', ours], [], ours],
  [['https://stranger.example/who-looks.jpg', 'http://plain.example/a.jpg'], [], undefined],
])('of %j, without %j, shows %s', (candidates, failed, expected) => {
  expect(pictureSource(candidates, failed)).toBe(expected);
});
