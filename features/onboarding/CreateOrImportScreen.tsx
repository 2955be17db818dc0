/*
 * Draws the welcome page: a scrolling column with two cards, and two sheets next to it. What is
 * selected or open comes from the one object useCreateOrImport returns, and the screen keeps no
 * state of its own. A press on a card or a choice in a sheet goes back into that object, and the
 * next render shows the result. The import card leads to ImportWalletSheet, which asks for a
 * phrase or a private key.
 */
import '@/ui/i18n/messages/stack';
import '@/ui/i18n/messages/theme';
import '@/ui/i18n/messages/welcome';
import { Stack } from 'expo-router';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Imp2 } from '@/ui/glyphs/Imp2';
import { Imp3 } from '@/ui/glyphs/Imp3';
import { useT } from '@/ui/i18n/t';
import { ImportWalletSheet } from '@/ui/sheets/ImportWalletSheet';
import { WalletEcosystemSheet } from '@/ui/sheets/WalletEcosystemSheet';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { CardShell } from './welcome/CardShell';
import { useCreateOrImport } from './welcome/useCreateOrImport';
import { WelcomeHeader } from './welcome/WelcomeHeader';
import { WelcomeIllustration } from './welcome/WelcomeIllustration';

/** The first screen of a person without a wallet. */
export function CreateOrImportScreen() {
  const t = useT();
  // With the header hidden, the page has to keep clear of the system bars itself. The insets go on
  // the content, not on the scroll view, so a top inset of 47 gives a padding of 59 and a bottom
  // inset of 34 gives 54.
  const insets = useSafeAreaInsets();
  // The ecosystem sheet has no flag of its own: it is open exactly while ecosystemIntent is not
  // null. The 'create' passed as its intent during null is only a filler for the closed sheet.
  const screen = useCreateOrImport();
  return (
    <>
      <Stack.Screen options={{ headerShown: false }} />
      <ScrollView
        className="flex-1 bg-brand-page-bg"
        contentContainerClassName="grow gap-[24px] px-[20px]"
        contentContainerStyle={{ paddingTop: insets.top + 12, paddingBottom: insets.bottom + 20 }}
      >
        <WelcomeHeader />
        <Box className="flex-1 justify-center gap-[20px]">
          <WelcomeIllustration />
          <Box className="gap-[8px]">
            <Text size="3xl" accessibilityRole="header" className="text-center font-bold">
              {t('wallet.welcomeTitle')}
            </Text>
            <Text className="text-center text-fg-secondary">{t('wallet.welcomeSubtitle')}</Text>
          </Box>
        </Box>
        <Box className="gap-[12px]">
          <CardShell
            testID="welcome-import"
            glyph={Imp2}
            title={t('wallet.welcomeImportTitle')}
            tip={t('wallet.welcomeImportTip')}
            selected={screen.selected === 'import'}
            onPress={screen.openImport}
          />
          <CardShell
            testID="welcome-create"
            glyph={Imp3}
            title={t('wallet.welcomeCreateTitle')}
            tip={t('wallet.welcomeCreateTip')}
            selected={screen.selected === 'create'}
            onPress={screen.create}
          />
        </Box>
        <Text size="xs" className="text-center text-fg-muted">
          {`${t('wallet.welcomeTermsPrefix')} `}
          <Text size="xs" className="text-brand-accent">
            {t('wallet.welcomeTerms')}
          </Text>
          {` ${t('wallet.welcomeTermsAnd')} `}
          <Text size="xs" className="text-brand-accent">
            {t('wallet.welcomePrivacyPolicy')}
          </Text>
        </Text>
      </ScrollView>
      <ImportWalletSheet
        isOpen={screen.isImportSheetOpen}
        onClose={screen.closeImportSheet}
        onSelectMnemonic={screen.importMnemonic}
        onSelectPrivateKey={screen.importPrivateKey}
      />
      <WalletEcosystemSheet
        isOpen={screen.ecosystemIntent !== null}
        intent={screen.ecosystemIntent ?? 'create'}
        onClose={screen.closeEcosystemSheet}
        onSelect={screen.selectEcosystem}
      />
    </>
  );
}
