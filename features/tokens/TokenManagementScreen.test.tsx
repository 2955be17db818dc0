/*
 * Checks on the management screen that a token the user added can be deleted while a seeded one
 * stays without a delete button.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { createWalletToken } from '@/wallet/db/createWalletToken';
import { loadAssetTokenCache, loadTokenCache } from '@/wallet/session/loadTokenCache';
import { TokenManagementScreen } from './TokenManagementScreen';
import { openWalletWithTokens, tokenRow } from './testing/openWalletWithTokens';

beforeAll(initI18n);

test('a token that the user added can be deleted, one that came with the app cannot', async () => {
  await openWalletWithTokens([tokenRow({ id: 'usdt' })]);
  // Goes through `createWalletToken`, unlike the seeded row, which makes it a token of the user.
  await createWalletToken(tokenRow({ id: 'mine' }), 'w', 'a');
  // The row was written after the wallet had been opened, so both caches are loaded again.
  await loadTokenCache();
  await loadAssetTokenCache();
  renderRoutes(
    {
      'token/management': TokenManagementScreen,
    },
    '/token/management',
  );
  await act(async () => {});
  expect(screen.getByText('USDT')).toBeTruthy();
  expect(screen.getByText('MINE')).toBeTruthy();

  // `getByLabelText` throws on more than one match, so this also proves that just one of the two
  // rows offers deletion.
  fireEvent.press(screen.getByLabelText(t('token.deleteToken')));
  fireEvent.press(screen.getByText(t('common.delete')));
  await act(async () => {});
  expect(screen.queryByText('MINE')).toBeNull();
  expect(screen.getByText('USDT')).toBeTruthy();
});
