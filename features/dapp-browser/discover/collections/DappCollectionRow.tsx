import Star from 'lucide-react-native/icons/star';
import Trash from 'lucide-react-native/icons/trash-2';
import { useT } from '@/ui/i18n/t';
import { ListItem } from '@/ui/rows/ListItem';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { DappRecord } from '../../rules/dappRecord';
import { RemoteDappIcon } from '../icons/RemoteDappIcon';

interface DappCollectionRowProps {
  dapp: DappRecord;
  trailingIcon: 'delete' | 'favorite';
  onDelete: (url: string) => void;
}

export function DappCollectionRow({ dapp, trailingIcon, onDelete }: DappCollectionRowProps) {
  const t = useT();
  const { warningAccent } = useBrandTokens();
  return (
    <ListItem
      leading={<RemoteDappIcon uri={dapp.icon} siteUrl={dapp.url} size={44} />}
      title={dapp.name}
      subtitle={
        <Text size="sm" numberOfLines={1} className="text-fg-muted">
          {dapp.description}
        </Text>
      }
      trailing={
        <Pressable
          accessibilityLabel={t('dapp.remove', { name: dapp.name })}
          onPress={() => onDelete(dapp.url)}
          className="h-[44px] w-[44px] items-center justify-center active:opacity-70"
        >
          {trailingIcon === 'favorite' ? (
            <Star size={18} color={warningAccent} fill={warningAccent} />
          ) : (
            <Icon as={Trash} size={18} className="text-fg-muted" />
          )}
        </Pressable>
      }
    />
  );
}
