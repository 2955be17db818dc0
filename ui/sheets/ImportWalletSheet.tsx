import '@/ui/i18n/messages/walletSheets';
import CircleQuestionMark from 'lucide-react-native/icons/circle-question-mark';
import { useState } from 'react';
import { Imp1 } from '../glyphs/Imp1';
import { Imp2 } from '../glyphs/Imp2';
import type { MessageKey } from '../i18n/messageKeys';
import { useT } from '../i18n/t';
import { useOptionSelect } from '../sheet/useOptionSelect';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { Icon } from '../toolkit/Icon';
import { Pressable } from '../toolkit/Pressable';
import { ImportHelpSheet } from './ImportHelpSheet';
import { OptionSheet } from './OptionSheet';
import { useOptionIconColor } from './useOptionIconColor';
import { WalletOption } from './WalletOption';

type ImportKind = 'mnemonic' | 'privateKey';

const OPTIONS: readonly {
  kind: ImportKind;
  glyph: typeof Imp1;
  title: MessageKey;
  description: MessageKey;
}[] = [
  {
    kind: 'mnemonic',
    glyph: Imp1,
    title: 'wallet.importMnemonicTitle',
    description: 'wallet.importMnemonicTip',
  },
  {
    kind: 'privateKey',
    glyph: Imp2,
    title: 'wallet.importPrivateKeyTitle',
    description: 'wallet.importPrivateKeyTip',
  },
];

interface ImportWalletSheetProps {
  isOpen: boolean;
  onClose: () => void;
  onSelectMnemonic: () => void;
  onSelectPrivateKey: () => void;
}

/** Asks how a wallet is to be imported. */
export function ImportWalletSheet(props: ImportWalletSheetProps) {
  const { isOpen, onClose, onSelectMnemonic, onSelectPrivateKey } = props;
  const t = useT();
  const iconColor = useOptionIconColor();
  const [isHelpOpen, setIsHelpOpen] = useState(false);
  const { selected, handleSelect } = useOptionSelect<ImportKind>(isOpen, (kind) =>
    kind === 'mnemonic' ? onSelectMnemonic() : onSelectPrivateKey(),
  );
  return (
    <>
      <OptionSheet isOpen={isOpen} onClose={onClose}>
        <Box className="items-center gap-[20px] p-[24px]">
          <Box className="flex-row items-center gap-[8px]">
            <Text
              accessibilityRole="header"
              className="text-[18px] font-medium text-brand-muted-description"
            >
              {t('wallet.importChooseTitle')}
            </Text>
            <Pressable
              accessibilityLabel={t('common.help')}
              hitSlop={12}
              onPress={() => setIsHelpOpen(true)}
            >
              <Icon as={CircleQuestionMark} size={20} className="text-brand-muted-description" />
            </Pressable>
          </Box>
          {OPTIONS.map(({ kind, glyph: Glyph, title, description }) => (
            <WalletOption
              key={kind}
              testID={`import-${kind}`}
              icon={<Glyph color={iconColor} />}
              title={t(title)}
              description={t(description)}
              selected={selected === kind}
              onPress={() => handleSelect(kind)}
            />
          ))}
        </Box>
      </OptionSheet>
      <ImportHelpSheet isOpen={isHelpOpen} onClose={() => setIsHelpOpen(false)} mode="both" />
    </>
  );
}
