import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { DappRecord } from '../../rules/dappRecord';
import { RemoteDappIcon } from '../icons/RemoteDappIcon';
import { DAPP_ICON_SIZE } from './recommendationLayout';

interface RecentDappsProps {
  dapps: readonly DappRecord[];
  onOpen: (dapp: DappRecord) => void;
}

export function RecentDapps({ dapps, onOpen }: RecentDappsProps) {
  return (
    <Box className="flex-row gap-[12px]">
      {dapps.map((dapp) => (
        <Pressable
          key={dapp.url}
          accessibilityLabel={dapp.name}
          onPress={() => onOpen(dapp)}
          className="w-[104px] items-center gap-[8px] rounded-[16px] bg-brand-safety-card-surface px-[8px] py-[12px] active:opacity-70"
        >
          <RemoteDappIcon uri={dapp.icon} siteUrl={dapp.url} size={DAPP_ICON_SIZE} />
          <Text numberOfLines={1} className="max-w-full text-xs text-fg-primary">
            {dapp.name}
          </Text>
        </Pressable>
      ))}
    </Box>
  );
}
