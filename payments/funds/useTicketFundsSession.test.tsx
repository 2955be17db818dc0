/*
 * Renders the hook's status on a bare route, before any wallet is loaded.
 */
import { screen } from '@testing-library/react-native';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { Text } from '@/ui/text/Text';
import { useAppStore } from '@/wallet/store/appStore';
import { useTicketFundsSession } from './useTicketFundsSession';

// An id without its wallet means waiting; without an id there is nothing to wait for.
test.each([
  ['loading', 'wallet'],
  ['empty', undefined],
])('the funds account is "%s" while the wallets load and the selected one is %s', (status, id) => {
  useAppStore.setState({ selectedWalletId: id, selectedAccountId: id });
  renderRoutes({ index: () => <Text>{useTicketFundsSession().status}</Text> }, '/');
  expect(screen.getByText(status)).toBeOnTheScreen();
});
