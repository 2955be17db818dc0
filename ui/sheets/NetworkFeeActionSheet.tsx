import '@/ui/i18n/messages/networkSheets';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '../i18n/t';
import { getSheetFooterPaddingBottom } from '../sheet/bottomInsets';
import { SheetHeader } from '../sheet/SheetHeader';
import { SheetShell } from '../sheet/SheetShell';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { Pressable } from '../toolkit/Pressable';
import { NetworkFeeCustomFormView } from './fee/NetworkFeeCustomFormView';
import { NetworkFeeLevelListView } from './fee/NetworkFeeLevelListView';
import {
  type NetworkFeeActionSheetProps,
  useNetworkFeeActionSheetController,
} from './fee/useNetworkFeeActionSheetController';

/** Sets the fee of a transaction that is about to be signed. It fetches nothing itself. */
export function NetworkFeeActionSheet(props: NetworkFeeActionSheetProps) {
  const { isOpen, onClose } = props;
  const t = useT();
  const insets = useSafeAreaInsets();
  const sheet = useNetworkFeeActionSheetController(props);
  const isCustom = sheet.sheetView === 'custom';
  return (
    <SheetShell
      isOpen={isOpen}
      onClose={onClose}
      respectBottomSafeArea={false}
      contentStyle={{ paddingBottom: getSheetFooterPaddingBottom(insets.bottom) }}
    >
      <SheetHeader
        title={t(isCustom ? 'web3.fee.customTitle' : 'web3.fee.title')}
        onClose={onClose}
      >
        {isCustom ? (
          <Pressable
            hitSlop={12}
            onPress={sheet.showList}
            className="absolute top-[4px] left-[16px] z-10 min-h-[32px] justify-center active:opacity-70"
          >
            <Text size="sm" className="text-brand-primary-border">
              {t('web3.fee.customBack')}
            </Text>
          </Pressable>
        ) : null}
      </SheetHeader>
      <Box className="w-full py-[12px]">
        {isCustom ? (
          <NetworkFeeCustomFormView
            transaction={props}
            inputs={sheet.inputs}
            onChange={sheet.changeInput}
            onApply={sheet.applyCustomFee}
          />
        ) : (
          <NetworkFeeLevelListView
            transaction={props}
            quotes={sheet.quotes}
            selectedLevel={sheet.level}
            onChoose={sheet.choose}
          />
        )}
      </Box>
    </SheetShell>
  );
}
