/*
 * Gives each configured bottom tab a section where its page address can be replaced. The override
 * is kept in the preferences under the tab's code, while the text being typed is local to the
 * section. The description reads the stored value, so it changes on apply or reset and not during
 * typing.
 */
import { useState } from 'react';
import type { BottomTabConfig } from '@/frame/app-config/bottomTabs';
import { useBottomTabs } from '@/frame/app-config/useBottomTabs';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { showToast } from '@/ui/toast/toasts';
import { Box } from '@/ui/toolkit/Box';
import { HStack } from '@/ui/toolkit/HStack';
import { Input, InputField } from '@/ui/toolkit/Input';
import { useIsProductionLocked } from '@/wallet/store/useIsProductionLocked';
import { useBottomTabUrlOverrides, useSetBottomTabUrlOverride } from '../preferences';
import { DeveloperSection } from './DeveloperSection';

/** Lets a developer see another page in each tab that the server configures. */
export function TabUrlSections() {
  const t = useT();
  const tabs = useBottomTabs();
  // Without tabs, a single section explains that there is nothing to configure.
  if (tabs.length === 0) {
    return (
      <DeveloperSection
        title={t('config.bottomTabUrlTitle')}
        description={t('config.bottomTabUrlEmpty')}
      />
    );
  }
  // Keyed by code, so each section keeps its own draft when the list of tabs changes order.
  return tabs.map((tab) => <TabUrlSection key={tab.code} tab={tab} />);
}

function TabUrlSection({ tab: { code, title, pageUrl } }: { tab: BottomTabConfig }) {
  const t = useT();
  // Undefined when this tab has no override; the description then falls back to pageUrl and the
  // reset button is left out.
  const override = useBottomTabUrlOverrides()[code];
  const setOverride = useSetBottomTabUrlOverride();
  // Starts empty even if an override exists. The current address is in the description, and the
  // placeholder shows the server's page.
  const [draft, setDraft] = useState('');
  const isProductionLocked = useIsProductionLocked();

  // Runs from the button and from the keyboard's submit key. A blank draft, such as three spaces,
  // is ignored without a toast, so removing an override takes the reset button.
  const apply = () => {
    if (!draft.trim()) return;
    setOverride(code, draft);
    showToast({ message: t('config.bottomTabUrlApplied'), action: 'info' });
  };
  const reset = () => {
    // Calling the setter without an address drops the override. The draft is emptied too, so the
    // field shows the default page as its placeholder again.
    setOverride(code);
    setDraft('');
    showToast({ message: t('config.bottomTabUrlReset'), action: 'info' });
  };
  const origin = t(override ? 'config.bottomTabUrlCustom' : 'config.bottomTabUrlDefault');
  return (
    <DeveloperSection
      title={`${t('config.bottomTabUrlTitle')} · ${title}`}
      description={`${t('config.bottomTabUrlCurrent')}: ${override ?? pageUrl} (${origin})`}
    >
      <Box className="gap-[8px] px-[14px] pb-[14px]">
        {isProductionLocked ? (
          <Text size="xs" className="text-fg-muted">
            {t('config.productionUrlLockedHint')}
          </Text>
        ) : null}
        <HStack className="items-center gap-[8px]">
          <Input className="min-w-0 flex-1">
            <InputField
              accessibilityLabel={`${t('config.bottomTabUrlTitle')} · ${title}`}
              value={draft}
              onChangeText={setDraft}
              placeholder={pageUrl}
              autoCapitalize="none"
              autoCorrect={false}
              onSubmitEditing={apply}
            />
          </Input>
          <AppButton
            size="sm"
            className="w-auto px-[16px]"
            text={t('config.bottomTabUrlApply')}
            onPress={apply}
          />
        </HStack>
        {override ? (
          <AppButton
            size="sm"
            variant="outline"
            text={t('config.bottomTabUrlResetBtn')}
            onPress={reset}
          />
        ) : null}
      </Box>
    </DeveloperSection>
  );
}
