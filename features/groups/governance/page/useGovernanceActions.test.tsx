/*
 * Checks that a confirmation disappears once the operation it was opened for is replaced by
 * another one. A small page gives the hook a stub controller whose operation id changes on a
 * press, and the test looks for the message of the cancel question.
 */
import '@/ui/i18n/messages/governance';
import '@/ui/i18n/messages/groupGovernance';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';
import { createNativeImStore, NativeImContext } from '@/im/session/nativeImStore';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { useGovernanceActions } from './useGovernanceActions';

beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});

const store = createNativeImStore(firstNativeImState());
const requireCurrent = () => {};
const submit = jest.fn(async () => true);

function Page() {
  const [operationId, setOperationId] = useState('gov_closure');
  // Holds just what the hook reads for 'cancel', hence the cast below. The version has to be
  // there, since ask opens nothing when it is undefined.
  const controller = { state: { operation: { operationId, version: 1 } }, submit, requireCurrent };
  const { ask, dialogs } = useGovernanceActions(
    'g1',
    controller as unknown as ImGroupGovernanceController,
  );
  return (
    <>
      <Text onPress={() => ask('cancel')}>Ask</Text>
      <Text onPress={() => setOperationId('gov_handover')}>Another plan</Text>
      {dialogs}
    </>
  );
}

test('whoever is asked about a plan isn’t any more once the group has another one', async () => {
  const page = () => (
    <NativeImContext value={store}>
      <Page />
    </NativeImContext>
  );
  renderRoutes({ page }, '/page');
  await act(async () => {});
  const isAsking = () => screen.queryByText(i18n.t('imGovernance.cancelImpact')) !== null;
  fireEvent.press(screen.getByText('Ask'));
  expect(isAsking()).toBe(true);
  // An open dialog can hide the page behind it from queries, so hidden elements are searched too.
  fireEvent.press(screen.getByText('Another plan', { includeHiddenElements: true }));
  expect(isAsking()).toBe(false);
  // Asking again ties the question to 'gov_handover', so the dialog may show once more.
  fireEvent.press(screen.getByText('Ask'));
  expect(isAsking()).toBe(true);
});
