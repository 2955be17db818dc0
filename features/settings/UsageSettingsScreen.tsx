/*
 * Shows the preferences menu and the current value of several settings beside their rows. Language
 * and counter currency expand in place to an InlineOptionList, while theme, display, networks and
 * developer options go to other pages through the controller. The one piece of local state is
 * which list is open; the values come from preference hooks and change through their setters.
 * Picking an option stores it and closes the list, and the new value then comes back through the
 * hook to the row.
 */
import '@/ui/i18n/messages/preferences';
import '@/ui/i18n/messages/settingsHome';
import '@/ui/i18n/messages/stack';
import '@/ui/i18n/messages/theme';
import Code from 'lucide-react-native/icons/code';
import Globe from 'lucide-react-native/icons/globe';
import Languages from 'lucide-react-native/icons/languages';
import Moon from 'lucide-react-native/icons/moon';
import LetterType from 'lucide-react-native/icons/type';
import Wifi from 'lucide-react-native/icons/wifi';
import { useState } from 'react';
import { displayLang } from '@/ui/i18n/i18n';
import { useLanguage, useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { SettingsSection } from '@/ui/page/SettingsSection';
import { SETTINGS_MENU_SECTION_GAP } from '@/ui/page/settingsMenuMetrics';
import { InlineOptionList } from './InlineOptionList';
import { FONT_SIZE_LABELS, FONT_WEIGHT_LABELS } from './kit/fontLabels';
import { buildCounterCurrencyOptions, buildLanguageOptions } from './kit/preferenceOptions';
import { SettingsDropdownTrailing } from './kit/SettingsDropdownTrailing';
import {
  useDeveloperMode,
  useSetSettingsFiatCurrency,
  useSetSettingsLanguage,
  useSettingsColorMode,
  useSettingsFiatCurrency,
  useSettingsFontSizePreference,
  useSettingsFontWeightPreference,
} from './preferences';
import { useSettingsHomeController } from './useSettingsHomeController';

/** The preferences: the short lists open in place, the others on pages of their own. */
export function UsageSettingsScreen() {
  const t = useT();
  // Navigation functions for the rows that leave this page. The two expandable rows do not use
  // them.
  const { goToThemeMode, goToDisplay, goToNetworkManagement, goToDeveloper } =
    useSettingsHomeController();
  // The raw language goes to the option builder, which marks the current choice, while displayLang
  // turns it into the text on the closed row.
  const language = useLanguage();
  const setLanguage = useSetSettingsLanguage();
  const currency = useSettingsFiatCurrency();
  const setCurrency = useSetSettingsFiatCurrency();
  // Completes a message key at run time: 'dark' looks up 'theme.dark'. A new mode therefore needs
  // a message under the same prefix.
  const colorMode = useSettingsColorMode();
  // Size and weight share one row: each is mapped to its label key, translated, and joined with a
  // middle dot into a single value.
  const fontSize = useSettingsFontSizePreference();
  const fontWeight = useSettingsFontWeightPreference();
  // While this is false, the developer section is left out entirely, with no disabled row in its
  // place.
  const isDeveloper = useDeveloperMode();

  // One state for both lists, so at most one is open: tapping the currency row while the languages
  // are shown replaces 'language' with 'currency'. Two separate booleans would need extra code to
  // keep that rule. Null means that both are closed, as they are when the screen first mounts.
  const [openList, setOpenList] = useState<'language' | 'currency' | null>(null);
  const isLanguageOpen = openList === 'language';
  const isCurrencyOpen = openList === 'currency';
  return (
    <SecondPageShell
      title={t('config.preferencesSection')}
      contentContainerStyle={{ gap: SETTINGS_MENU_SECTION_GAP }}
    >
      <SettingsSection
        rows={[
          {
            key: 'language',
            icon: Languages,
            title: t('config.language'),
            subtitle: t('config.languageDesc'),
            trailing: (
              <SettingsDropdownTrailing value={displayLang(language)} isExpanded={isLanguageOpen} />
            ),
            // Tapping the open row closes it. Otherwise this list opens, and the other closes if
            // it was open.
            onPress: () => setOpenList(isLanguageOpen ? null : 'language'),
            expandedContent: isLanguageOpen ? (
              <InlineOptionList
                options={buildLanguageOptions(language)}
                onSelect={(value) => {
                  // Runs even if the tapped language is already the current one, as the list
                  // reports every tap.
                  setLanguage(value);
                  // Clears the state, so expandedContent becomes undefined on the next render and
                  // the list is unmounted.
                  setOpenList(null);
                }}
              />
            ) : undefined,
          },
          {
            key: 'counter-currency',
            icon: Globe,
            title: t('config.counterCurrency'),
            subtitle: t('config.counterCurrencyDesc'),
            trailing: <SettingsDropdownTrailing value={currency} isExpanded={isCurrencyOpen} />,
            // Same toggle as for the language. The trailing element gets the same isCurrencyOpen
            // flag, so chevron and list change together.
            onPress: () => setOpenList(isCurrencyOpen ? null : 'currency'),
            expandedContent: isCurrencyOpen ? (
              <InlineOptionList
                options={buildCounterCurrencyOptions(currency)}
                onSelect={(value) => {
                  // The builder's options carry the currency as their value, and that value is
                  // stored as it is before the list closes.
                  setCurrency(value);
                  setOpenList(null);
                }}
              />
            ) : undefined,
          },
          {
            key: 'theme-mode',
            icon: Moon,
            title: t('config.themeMode'),
            subtitle: t('config.themeModeDesc'),
            value: t(`theme.${colorMode}`),
            onPress: goToThemeMode,
          },
          {
            key: 'display-settings',
            icon: LetterType,
            title: t('config.displaySettings'),
            subtitle: t('config.displaySettingsDesc'),
            value: `${t(FONT_SIZE_LABELS[fontSize])} · ${t(FONT_WEIGHT_LABELS[fontWeight])}`,
            onPress: goToDisplay,
          },
        ]}
      />
      <SettingsSection
        rows={[
          {
            key: 'network-management',
            icon: Wifi,
            title: t('config.networkManagement'),
            subtitle: t('config.networkManagementDesc'),
            onPress: goToNetworkManagement,
          },
        ]}
      />
      {isDeveloper ? (
        <SettingsSection
          rows={[
            {
              key: 'developer',
              icon: Code,
              title: t('config.developerOptions'),
              subtitle: t('config.developerOptionsDesc'),
              onPress: goToDeveloper,
            },
          ]}
        />
      ) : null}
    </SecondPageShell>
  );
}
