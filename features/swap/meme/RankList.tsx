/*
 * Shows a ranking of tokens for one chain and kind, with a field that opens a token by its
 * contract. The chosen chain and kind form both the key and the arguments of the read, whose state
 * goes to LoadMessage and, if there are rows, to RankTable. Rows and field both end in openToken,
 * which adds the currently chosen chain to the contract.
 */
import { router } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useState } from 'react';
import { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import { type MemeChain, parseMemeAsset } from '../rules/memeAsset';
import { Choices } from '../screen/Choices';
import { LoadMessage } from './LoadMessage';
import type { MemeRankKind } from './memeRecords';
import { getMemeRank } from './memeService';
import { RankTable } from './RankTable';
import { useMemeRead } from './useMemeRead';

const CHAINS = [
  { id: 'bnb', label: NetworkConfigs[Network.BSC].name },
  { id: 'sol', label: NetworkConfigs[Network.SOLANA].name },
] as const;

/**
 * The satisfies clause makes an unknown kind a type error and still keeps the literal types.
 */
const KINDS = ['hotpicks', 'topGainers', 'topLosers'] as const satisfies readonly MemeRankKind[];

/** The tokens that are talked about, and a way to any other. */
export function RankList({ initialChain }: { initialChain: MemeChain }) {
  const t = useT();
  // The prop sets only the first value; a later change of it doesn't move the choice.
  const [chain, setChain] = useState(initialChain);
  const [kind, setKind] = useState<MemeRankKind>('hotpicks');
  const [lookup, setLookup] = useState('');
  const rank = useMemeRead(`${chain}:${kind}`, ({ requireCurrent }) =>
    getMemeRank(chain, kind, { requireCurrent }),
  );
  const openToken = (contract: string) =>
    router.push({ pathname: '/swap/meme', params: { chain, contract } });

  return (
    <Box className="gap-[14px]">
      <Choices
        options={CHAINS}
        value={chain}
        onChange={(next) => {
          setChain(next);
          // The typed contract was meant for the chain just left, so it isn't carried over.
          setLookup('');
        }}
      />
      <ContractLookup chain={chain} text={lookup} onChange={setLookup} onOpen={openToken} />
      <Choices
        variant="tabs"
        options={KINDS.map((id) => ({ id, label: t(`meme.${id}`) }))}
        value={kind}
        onChange={setKind}
      />
      <LoadMessage
        loading={rank.loading}
        error={rank.error}
        retry={rank.run}
        empty={rank.data?.length === 0}
      />
      {rank.data?.length ? <RankTable tokens={rank.data} onOpen={openToken} /> : null}
      <Text className="text-[11px] leading-[16px] text-fg-muted">{t('meme.rankScope')}</Text>
    </Box>
  );
}

interface ContractLookupProps {
  chain: MemeChain;
  text: string;
  onChange: (text: string) => void;
  onOpen: (contract: string) => void;
}

function ContractLookup({ chain, text, onChange, onOpen }: ContractLookupProps) {
  const t = useT();
  // Parsed on each render against the chosen chain, with outer blanks cut off. Null means that the
  // text is no contract of that chain, and it disables the button.
  const asset = parseMemeAsset(chain, text.trim());
  // The keyboard's search key also calls this and isn't held back by the disabled button, so the
  // check is needed here too. The parsed contract is passed on, not the typed text.
  const open = () => {
    if (asset) onOpen(asset.contract);
  };
  return (
    <Input>
      <InputField
        testID="meme-address"
        accessibilityLabel={t('meme.address')}
        placeholder={t('meme.address')}
        value={text}
        onChangeText={onChange}
        onSubmitEditing={open}
        maxLength={64}
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="search"
      />
      <Pressable
        accessibilityLabel={t('meme.lookup')}
        disabled={!asset}
        onPress={open}
        className="h-[44px] w-[44px] items-center justify-center active:opacity-70 disabled:opacity-40"
      >
        <Icon as={ChevronRight} className="text-brand-accent" />
      </Pressable>
    </Input>
  );
}
