/*
 * Shows a topic's region as a column of buttons that either open a level to choose from or clear a
 * part of the region. One hook call holds the open level and the places read, and the sheet works
 * on that same object. The region itself belongs to the caller: choosing and clearing both hand a
 * whole new one to `onChange`.
 */
import type { GroupTopicRegion } from '@/im/model/groups/groupTopics';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { groupTopicFlag } from '../../../chat-kit/groupTopics';
import { RegionSheet } from './RegionSheet';
import { nowhere, withoutCity, withoutSubdivision } from './regionChoices';
import { useTopicRegions } from './useTopicRegions';

interface GroupTopicRegionFieldProps {
  /** Whose service lists the places. */
  groupId: string;
  region: GroupTopicRegion;
  disabled: boolean;
  onChange: (region: GroupTopicRegion) => void;
}

/** A country, and a part and a city of it where there are such. */
export function GroupTopicRegionField(props: GroupTopicRegionFieldProps) {
  const { groupId, region, disabled, onChange } = props;
  const t = useT();
  const regions = useTopicRegions(groupId, region);
  const { country, open } = regions;
  // The clearing buttons depend on these codes alone, so a stored place can be cleared even when
  // no list could be read.
  const { countryCode, subdivisionCode, subdivisionName, cityCode, cityName } = region;
  // An empty code stays empty, and the button then asks for a country. Until the countries are
  // read, `FR` shows its flag with the bare code.
  const chosenCountry =
    countryCode && `${groupTopicFlag(countryCode)} ${country?.name ?? countryCode}`;

  // Opening and clearing share this, so `disabled` stops both.
  const button = (text: string, onPress: () => void) => (
    <AppButton variant="outline" size="sm" text={text} disabled={disabled} onPress={onPress} />
  );
  return (
    <Box className="gap-[8px]">
      <Text bold>{t('groupTopicProfile.region')}</Text>
      {button(chosenCountry || t('groupTopicProfile.chooseCountry'), () => open('country'))}
      {regions.hasSubdivisions
        ? button(subdivisionName || t('groupTopicProfile.chooseSubdivision'), () =>
            open('subdivision'),
          )
        : null}
      {countryCode && regions.hasCities
        ? button(cityName || t('groupTopicProfile.chooseCity'), () => open('city'))
        : null}
      {cityCode
        ? button(t('channelManagement.clearCity'), () => onChange(withoutCity(region)))
        : null}
      {subdivisionCode
        ? button(t('channelManagement.clearSubdivision'), () =>
            onChange(withoutSubdivision(region)),
          )
        : null}
      {countryCode ? button(t('groupTopicProfile.clearRegion'), () => onChange(nowhere())) : null}
      <RegionSheet regions={regions} disabled={disabled} onChange={onChange} />
    </Box>
  );
}
