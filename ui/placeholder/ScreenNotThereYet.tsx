/*
 * Shows an icon and a translated title in the middle of the screen, with a back button unless the
 * screen is a tab page. The messages module is imported for its side effect alone.
 */
import '../i18n/messages/placeholders';
import { useNavigation } from 'expo-router';
import Hammer from 'lucide-react-native/icons/hammer';
import { AppButton } from '../buttons/AppButton';
import { useT } from '../i18n/t';
import { goBackOrHome } from '../navigation/goBackOrHome';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { Icon } from '../toolkit/Icon';

/** What a screen draws that is still to be built. */
export function ScreenNotThereYet() {
  const t = useT();
  // A tab page is left through the tabs, so it needs no back button. If there is no state, the
  // comparison is false and the button is drawn.
  const isTabPage = useNavigation().getState()?.type === 'tab';
  return (
    <Box className="flex-1 items-center justify-center gap-[16px] bg-background-0 p-[24px]">
      <Icon as={Hammer} size={40} className="text-fg-muted" />
      <Text size="lg" accessibilityRole="header" className="text-center font-semibold">
        {t('placeholder.title')}
      </Text>
      {isTabPage ? null : (
        <AppButton text={t('common.back')} variant="outline" onPress={goBackOrHome} />
      )}
    </Box>
  );
}
