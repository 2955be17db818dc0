/*
 * Shows the finishes as a row of radio buttons, each a coloured dot with its name below. The
 * component keeps no choice of its own: a press calls onChange, and the mark moves once the parent
 * passes the new value back.
 */
import '@/ui/i18n/messages/ucardArtwork';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { UCARD_FINISHES, type UCardFinish } from '../records/cardValues';
import { UCardFinishDot } from './UCardFinishDot';

interface UCardFinishSelectorProps {
  /**
   * Null matches no finish, so the row starts with nothing checked.
   */
  value: UCardFinish | null;
  /**
   * Also called when the finish already chosen is pressed again, so it shouldn't be taken as proof
   * of a change.
   */
  onChange: (finish: UCardFinish) => void;
  disabled?: boolean;
}

export function UCardFinishSelector(props: UCardFinishSelectorProps) {
  const { value, onChange, disabled = false } = props;
  const t = useT();
  const brand = useBrandTokens();
  return (
    <Box accessibilityRole="radiogroup" className="flex-row justify-center">
      {UCARD_FINISHES.map((finish) => {
        const selected = finish === value;
        // The ring around the dot is there in both states and merely turns transparent when
        // unselected. Leaving out the border instead would change the dot's outer size and shift
        // the row on each choice.
        return (
          <Pressable
            key={finish}
            accessibilityRole="radio"
            accessibilityLabel={t(`ucard.preview.${finish}`)}
            accessibilityState={{ checked: selected, disabled }}
            disabled={disabled}
            onPress={() => onChange(finish)}
            className="min-h-[48px] min-w-0 flex-1 items-center gap-[6px] py-[4px] active:opacity-70"
          >
            <View
              className="rounded-full border-2 p-[3px]"
              style={{ borderColor: selected ? brand.primaryBorder : 'transparent' }}
            >
              <UCardFinishDot finish={finish} size={28} />
            </View>
            <Text
              size="xs"
              className={
                selected ? 'text-brand-accent text-center' : 'text-fg-secondary text-center'
              }
            >
              {t(`ucard.preview.${finish}`)}
            </Text>
          </Pressable>
        );
      })}
    </Box>
  );
}
