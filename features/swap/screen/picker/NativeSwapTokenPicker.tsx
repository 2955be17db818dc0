/*
 * Shows a full-screen dialog in which the user searches for a swap token, pastes a contract
 * address or picks a row. All search and look-up state comes from `useTokenPicker`, called once in
 * the page; the parts below only display it and pass input back. Typing changes the query, which
 * changes `picker.listed`, and the page then shows either the list or a notice that explains why
 * it is empty. A chosen token leaves through `onSelect`, while the close button and the layer's
 * dismissal go through `onClose`.
 */
import { FlashList } from '@shopify/flash-list';
import ClipboardPaste from 'lucide-react-native/icons/clipboard-paste';
import Search from 'lucide-react-native/icons/search';
import Animated, { SlideInDown } from 'react-native-reanimated';
import { type EdgeInsets, useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { CloseIconButton } from '@/ui/buttons/CloseIconButton';
import { useT } from '@/ui/i18n/t';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { getScreenBottomActionPaddingBottom } from '@/ui/sheet/bottomInsets';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Layer } from '@/ui/toolkit/layers/Layer';
import { Pressable } from '@/ui/toolkit/Pressable';
import { PickerNotice } from './PickerNotice';
import { PickerRow } from './PickerRow';
import { MAX_QUERY_LENGTH } from './tokenSearch';
import { type TokenPicker, type TokenPickerInput, useTokenPicker } from './useTokenPicker';

interface NativeSwapTokenPickerProps extends TokenPickerInput {
  network?: Network;
  title: string;
  /** The token that this side has now. */
  selectedAddress?: string;
  /**
   * Means leaving without a choice; choosing a token does not call it, so the caller has to react
   * to `onSelect` as well.
   */
  onClose: () => void;
}

/** Covers the screen; the caller takes it away once a token is chosen. */
export function NativeSwapTokenPicker(props: NativeSwapTokenPickerProps) {
  const insets = useSafeAreaInsets();
  return (
    <Layer name="dialog" onDismiss={props.onClose}>
      <Animated.View entering={SlideInDown.duration(240)} style={{ flex: 1 }}>
        <PickerPage {...props} insets={insets} />
      </Animated.View>
    </Layer>
  );
}

function PickerPage(props: NativeSwapTokenPickerProps & { insets: EdgeInsets }) {
  const { network, title, selectedAddress, lookupToken, onClose, insets } = props;
  // The query and look-up state live as long as this page, so a picker that is mounted anew starts
  // with an empty search.
  const picker = useTokenPicker(props);
  // Addresses may differ in letter case, so both sides are lowered before comparing. If nothing is
  // selected this is undefined and no row matches.
  const selected = selectedAddress?.toLowerCase();
  // The list and the notice exclude each other. A row is disabled when its token lacks decimals
  // and no look-up could supply them. Row keys join chain and lower-case address, so rows stay
  // distinct as long as the listed tokens are. Taps on rows are handled while the keyboard is
  // open; otherwise the first tap would merely close it.
  return (
    <Box
      accessibilityViewIsModal
      role="dialog"
      className="flex-1 bg-brand-page-bg"
      style={{ paddingTop: insets.top }}
    >
      <PickerHeader title={title} onClose={onClose} />
      <PickerSearchField picker={picker} canPaste={lookupToken !== undefined} />
      <PickerNetwork network={network} />
      {picker.listed.length === 0 ? (
        <PickerNotice picker={picker} />
      ) : (
        <FlashList
          data={picker.listed}
          keyExtractor={({ chainId, address }) => `${chainId}:${address.toLowerCase()}`}
          renderItem={({ item }) => (
            <PickerRow
              token={item}
              network={network}
              isSelected={item.address.toLowerCase() === selected}
              disabled={!picker.canChoose(item)}
              onChoose={picker.choose}
            />
          )}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          contentContainerStyle={{
            paddingHorizontal: 16,
            paddingBottom: getScreenBottomActionPaddingBottom(insets.bottom),
          }}
        />
      )}
    </Box>
  );
}

/**
 * Turns off the sheet header's own close button and places one that is labelled as cancel; the
 * side padding keeps the title clear of it.
 */
function PickerHeader({ title, onClose }: { title: string; onClose: () => void }) {
  const t = useT();
  return (
    <SheetHeader noBorder title={title} showCloseButton={false} className="px-[48px] py-[10px]">
      <CloseIconButton
        accessibilityLabel={t('common.cancel')}
        onPress={onClose}
        className="right-4 top-2"
      />
    </SheetHeader>
  );
}

/**
 * The field is controlled by `picker.typed`, so pasted text appears in it just like typed text.
 * Its length limit is the one that `readPastedQuery` applies when it cuts a copied text, so both
 * ways in obey the same bound. The paste button needs a look-up, since a contract outside the list
 * could not be resolved without one.
 */
function PickerSearchField({ picker, canPaste }: { picker: TokenPicker; canPaste: boolean }) {
  const t = useT();
  return (
    <Input className="mx-[16px] my-[8px] pl-[12px]">
      <Icon as={Search} className="text-fg-muted" />
      <InputField
        testID="swap-token-search"
        accessibilityLabel={t('nativeSwap.searchTokens')}
        placeholder={t('nativeSwap.searchTokens')}
        value={picker.typed}
        onChangeText={picker.type}
        maxLength={MAX_QUERY_LENGTH}
        autoCapitalize="none"
        autoCorrect={false}
        spellCheck={false}
        className="text-[14px]"
      />
      {canPaste ? (
        <Pressable
          accessibilityLabel={t('nativeSwap.pasteContract')}
          onPress={() => void picker.paste()}
          className="h-[44px] w-[44px] items-center justify-center active:opacity-70"
        >
          <Icon as={ClipboardPaste} className="text-brand-accent" />
        </Pressable>
      ) : null}
    </Input>
  );
}

/**
 * Names the network that the list belongs to; without one, a general label stands there and the
 * icon is left out.
 */
function PickerNetwork({ network }: { network?: Network }) {
  const t = useT();
  const brand = useBrandTokens();
  return (
    <Box className="flex-row items-center gap-[8px] px-[16px] py-[8px]">
      {network ? <NetworkIcon network={network} size={18} /> : null}
      <Text className="text-[12px] leading-[17px] text-fg-secondary">
        {network ? NetworkConfigs[network].name : t('nativeSwap.network')}
      </Text>
      <Box className="h-px flex-1" style={{ backgroundColor: brand.sheetBorder }} />
    </Box>
  );
}
