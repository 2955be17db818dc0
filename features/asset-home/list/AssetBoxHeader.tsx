/*
 * Draws the heading above a list, with the title filling the line and small icon buttons at its
 * right end. A button exists only while its handler is given, so the caller chooses the buttons
 * through the props alone. Both go through one private button component, which takes its surface
 * and border from the asset home theme and its icon colour from the header.
 */
import CirclePlus from 'lucide-react-native/icons/circle-plus';
import Trash from 'lucide-react-native/icons/trash';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ASSET_HOME_LIST_HEADER_GAP, assetHomeTextStyles } from '../look/assetHomeStyles';
import { useAssetHomeTheme } from '../look/assetHomeTheme';

/**
 * The header's least height is built from this: 34 + 7 = 41 with the gap below. The inner row
 * repeats 34 in its class name, so both must change together, or a header without buttons gets
 * another height than one with them.
 */
const BUTTON_SIZE = 34;

interface AssetBoxHeaderProps {
  /**
   * Left out, it becomes the translated 'home.myAssets'. An empty string is kept as it is, because
   * only null and undefined fall back.
   */
  title?: string;
  /** A button for each handler that is given. */
  onManagePress?: () => void;
  onClearTransactions?: () => void;
  className?: string;
}

/** The line above a list. */
export function AssetBoxHeader(props: AssetBoxHeaderProps) {
  const { title, onManagePress, onClearTransactions, className } = props;
  const t = useT();
  const theme = useAssetHomeTheme();
  return (
    <Box
      className={className}
      style={{
        minHeight: BUTTON_SIZE + ASSET_HOME_LIST_HEADER_GAP,
        paddingBottom: ASSET_HOME_LIST_HEADER_GAP,
      }}
    >
      <Box className="min-h-[34px] flex-row items-center gap-[8px]">
        <Text
          accessibilityRole="header"
          className="flex-1"
          style={[assetHomeTextStyles.blockTitle, { color: theme.primaryText }]}
        >
          {title ?? t('home.myAssets')}
        </Text>
        {onClearTransactions ? (
          <HeaderButton
            testID="asset-box-header-clear-button"
            icon={Trash}
            color={theme.secondaryText}
            label={t('record.clearRecords')}
            onPress={onClearTransactions}
          />
        ) : null}
        {onManagePress ? (
          <HeaderButton
            testID="asset-box-header-manage-button"
            icon={CirclePlus}
            color={theme.accentText}
            label={t('home.manageTokens')}
            onPress={onManagePress}
          />
        ) : null}
      </Box>
    </Box>
  );
}

interface HeaderButtonProps {
  testID: string;
  icon: IconGlyph;
  /**
   * Tints the icon alone: secondary text colour for clearing, accent for managing.
   */
  color: string;
  label: string;
  onPress: () => void;
}

/**
 * With no text inside, the label is what a screen reader has to announce. The hit slop of 5 on
 * each side widens the touch area from 34 to 44 in both directions.
 */
function HeaderButton(props: HeaderButtonProps) {
  const theme = useAssetHomeTheme();
  return (
    <Pressable
      testID={props.testID}
      accessibilityLabel={props.label}
      hitSlop={5}
      onPress={props.onPress}
      className="items-center justify-center rounded-[10px] active:opacity-70"
      style={{
        width: BUTTON_SIZE,
        height: BUTTON_SIZE,
        backgroundColor: theme.controlSurface,
        borderColor: theme.controlBorder,
        borderWidth: theme.controlBorderWidth,
      }}
    >
      <Icon as={props.icon} size={18} color={props.color} />
    </Pressable>
  );
}
