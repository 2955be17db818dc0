/*
 * Checks which picture addresses load at once and which wait for a press.
 */
import { getAppApiBaseUrl } from '@/config/environment';
import { IM_MEDIA_CDN_HOST, IM_MEDIA_STORAGE_HOST } from '@/config/messaging';
import { mayLoadUnasked } from './mayLoadUnasked';

// With this switch off, isMediaAddress accepts other https hosts too; mayLoadUnasked must refuse
// strangers even then.
jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  isProductionSelfHostedDeployment: () => false,
}));

// In the row with "@", the CDN's name is merely the user name, and the host is the stranger's.
test.each([
  ['file:///a.jpg', true],
  [`https://${IM_MEDIA_CDN_HOST}/a.jpg`, true],
  [`https://${IM_MEDIA_STORAGE_HOST}/a.jpg?signature=1`, true],
  [`http://${IM_MEDIA_CDN_HOST}/a.jpg`, false],
  [`https://${IM_MEDIA_CDN_HOST}@stranger.example/who-looks.jpg`, false],
  [`${getAppApiBaseUrl()}/im-media/a.jpg`, true],
  ['https://stranger.example/who-looks.jpg', false],
  ['//stranger.example/who-looks.jpg', false],
])('%s loads without being asked for: %s', (uri, expected) => {
  expect(mayLoadUnasked(uri)).toBe(expected);
});
