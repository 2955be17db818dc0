/*
 * Checks that the message panel shows a notice in place of a chat where community writes aren't
 * available.
 */
import { screen } from '@testing-library/react-native';
import type { GroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { CommunityMessagePanel } from './CommunityMessagePanel';

// Keeps the real switches except for the one replaced here.
jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  isProductionSelfHostedDeployment: () => false,
}));

test('where the service has no place for chats, a notice says so', async () => {
  initI18n();
  await i18n.changeLanguage('en');
  // An empty access will do, because the panel returns its notice before anything reads it.
  const Chat = () => (
    <CommunityMessagePanel
      conversationType="CHANNEL"
      targetId="t1"
      canPost
      canManageContent={false}
      access={{} as GroupTopicAccess}
    />
  );
  renderRoutes({ chat: Chat }, '/chat');
  expect(await screen.findByText(i18n.t('community.unavailable'))).toBeOnTheScreen();
});
