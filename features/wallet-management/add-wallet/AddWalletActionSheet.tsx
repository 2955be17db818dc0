/*
 * Asks whether a wallet is to be imported or created and hands the answer to `onSelect`. The
 * options are drawn from one table, and a press goes through `useOptionSelect`, which also tells
 * which option to show as selected. The sheet keeps no open state of its own: the parent decides
 * through `isOpen`.
 */
import { Imp2 } from '@/ui/glyphs/Imp2';
import { Imp3 } from '@/ui/glyphs/Imp3';
import { useT } from '@/ui/i18n/t';
import { useOptionSelect } from '@/ui/sheet/useOptionSelect';
import { OptionSheet } from '@/ui/sheets/OptionSheet';
import { useOptionIconColor } from '@/ui/sheets/useOptionIconColor';
import { WalletOption } from '@/ui/sheets/WalletOption';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';

export type WalletIntent = 'import' | 'create';

/**
 * The order here is the order on screen. `as const` keeps each intent a literal type; widened to
 * string, it would no longer fit `WalletIntent` when a press hands it on.
 */
const OPTIONS = [
  {
    intent: 'import',
    glyph: Imp2,
    title: 'wallet.welcomeImportTitle',
    tip: 'wallet.welcomeImportTip',
  },
  {
    intent: 'create',
    glyph: Imp3,
    title: 'wallet.welcomeCreateTitle',
    tip: 'wallet.welcomeCreateTip',
  },
] as const;

interface AddWalletActionSheetProps {
  isOpen: boolean;
  onClose: () => void;
  onSelect: (intent: WalletIntent) => void;
}

export function AddWalletActionSheet({ isOpen, onClose, onSelect }: AddWalletActionSheetProps) {
  const t = useT();
  const iconColor = useOptionIconColor();
  const { selected, handleSelect } = useOptionSelect(isOpen, onSelect);
  return (
    <OptionSheet isOpen={isOpen} onClose={onClose}>
      <Box className="items-center gap-[16px] p-[24px]">
        <Text
          accessibilityRole="header"
          className="text-[18px] font-semibold text-brand-muted-description"
        >
          {t('config.addWallet')}
        </Text>
        {OPTIONS.map(({ intent, glyph: Glyph, title, tip }) => (
          <WalletOption
            key={intent}
            testID={`add-wallet-${intent}`}
            icon={<Glyph color={iconColor} />}
            title={t(title)}
            description={t(tip)}
            selected={selected === intent}
            onPress={() => handleSelect(intent)}
          />
        ))}
      </Box>
    </OptionSheet>
  );
}
