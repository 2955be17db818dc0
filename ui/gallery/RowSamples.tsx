/*
 * Shows headers, icons, list rows and cards with fixed sample data, so that their states can be
 * compared side by side. Small local components group the icons and the list, and a table of
 * verdicts at the end feeds one security card each. The only state is a single flag inside the
 * list, which its switches share.
 */
import Bell from 'lucide-react-native/icons/bell';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useState } from 'react';
import { Network } from '@/config/network';
import { DEFAULT_STABLE_TOKENS } from '@/wallet/db/defaultStableTokens';
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import { Card } from '../cards/Card';
import { Numeric } from '../cards/Numeric';
import { SecurityAnalysisCard } from '../cards/SecurityAnalysisCard';
import { TransferFromToAddresses } from '../cards/TransferFromToAddresses';
import { WalletAccountIdentityCard } from '../cards/WalletAccountIdentityCard';
import { BloAvatar } from '../icons/BloAvatar';
import { NetworkIcon } from '../icons/NetworkIcon';
import { TokenIcon } from '../icons/TokenIcon';
import { FloatingPageHeader } from '../rows/FloatingPageHeader';
import { ListItem } from '../rows/ListItem';
import { Switch } from '../rows/Switch';
import { ToggleSwitch } from '../rows/ToggleSwitch';
import { Box } from '../toolkit/Box';
import { Icon } from '../toolkit/Icon';
import { VStack } from '../toolkit/VStack';
import type { SecurityAnalysis } from '../transfer/securityAnalysis';

/**
 * The transfer card gets this address in mixed case as the sender and in lower case as the current
 * address, so the two match only if case is ignored.
 */
const ADDRESS = '0x52908400098527886E0F7030069857D2E4169EE7';
/**
 * This one plays the other side: the recipient of the transfer and the spender in the verdicts.
 */
const OTHER_ADDRESS = '0x8617E340B3D01FA5F11F306F4090FD50E238070D';

/**
 * The identity card appears once with a wallet name and account number and once, compact, with
 * nothing but an address. The first security card is loading and has no verdict yet; those after
 * it take their verdicts from VERDICTS, which may be declared further down because it is read at
 * rendering.
 */
export function RowSamples() {
  return (
    <VStack className="gap-4">
      <FloatingPageHeader title="A page with a long title" bleed={16} right={<BellIcon />} />
      <IconSamples />
      <ListSamples />
      <WalletAccountIdentityCard
        identity={{ address: ADDRESS, walletName: 'Savings', accountNumber: 2 }}
      />
      <WalletAccountIdentityCard compact identity={{ address: OTHER_ADDRESS }} />
      <TransferFromToAddresses
        fromAddress={ADDRESS}
        toAddress={OTHER_ADDRESS}
        currentAddress={ADDRESS.toLowerCase()}
      />
      <SecurityAnalysisCard securityAnalysisEnabled securityAnalysisLoading />
      {VERDICTS.map((verdict) => (
        <SecurityAnalysisCard
          key={verdict.riskLevel}
          securityAnalysis={verdict}
          securityAnalysisEnabled
          securityAnalysisLoading={false}
          feeText="0.00042 ETH"
          feeUsdApprox="$1.26"
        />
      ))}
    </VStack>
  );
}

/**
 * Each group includes border cases. The network icons start with one that has no network, and the
 * token icons end with plain sample addresses, one of them with a fallback label. The avatars
 * include an empty address and a very short one. A token's key joins network and address, since
 * the same address can exist on several networks. The slice takes at most 12 tokens and copes with
 * a shorter list.
 */
function IconSamples() {
  return (
    <>
      <Box className="flex-row flex-wrap gap-3">
        <NetworkIcon />
        {Object.values(Network).map((network) => (
          <NetworkIcon key={network} network={network} />
        ))}
      </Box>
      <Box className="flex-row flex-wrap gap-3">
        {DEFAULT_STABLE_TOKENS.slice(0, 12).map(({ network, address }) => (
          <TokenIcon
            key={`${network}${address}`}
            network={network}
            address={address}
            showNetworkIcon
          />
        ))}
        <TokenIcon network={Network.BSC} address={NATIVE_TOKEN_ADDRESS} />
        <TokenIcon network={Network.AVALANCHE} address={ADDRESS} fallbackLabel="W" size={64} />
        <TokenIcon network={Network.BASE_SEPOLIA} address={ADDRESS} size={48} />
      </Box>
      <Box className="flex-row gap-3">
        {[ADDRESS, OTHER_ADDRESS, '', 'TQn9Y2khEsLJW1ChVWFMSMeRDow5KcbLSE', 'bc1q'].map(
          (address) => (
            <BloAvatar key={address} address={address} style={{ borderRadius: 20 }} />
          ),
        )}
      </Box>
    </>
  );
}

/**
 * Puts different trailing parts in the same kind of row: two sorts of switch, a number and an
 * arrow. The last row leaves out the separator, as nothing follows it.
 */
function ListSamples() {
  // Both switches show this one flag, so turning off "Notifications" turns off "Biometrics" too,
  // and a press on "Language" flips both. That makes the two switch components easy to compare in
  // the same position.
  const [isOn, setIsOn] = useState(true);
  return (
    <Card className="px-4">
      <ListItem
        separator
        leading={<BellIcon />}
        title="Notifications"
        subtitle="Messages, transfers and prices"
        trailing={
          <ToggleSwitch value={isOn} onValueChange={setIsOn} accessibilityLabel="Notifications" />
        }
      />
      <ListItem
        separator
        title="Balance"
        trailing={<Numeric text="1,234,567.89" weight="semibold" />}
      />
      <ListItem
        separator
        title="Biometrics"
        trailing={<Switch value={isOn} onValueChange={setIsOn} accessibilityLabel="Biometrics" />}
      />
      <ListItem
        title="Language"
        trailing={<Icon as={ChevronRight} className="text-fg-muted" />}
        onPress={() => setIsOn(!isOn)}
      />
    </Card>
  );
}

/**
 * The page header and the first list row share this icon.
 */
function BellIcon() {
  return <Icon as={Bell} />;
}

/**
 * Each entry pairs a risk level with a different shape of data: an unlimited approval, a permit
 * for 250 USDC, a call that sends 1.5 ETH, and an unknown verdict with empty texts and no display
 * values. Only the first has warnings, so the card is also seen without that field. The risk level
 * is the key of the card, so a second entry with the same level would need another key.
 */
const VERDICTS: readonly SecurityAnalysis[] = [
  {
    riskLevel: 'high',
    action: 'block',
    summary: 'This site asks for all your USDT.',
    txType: 'erc20_approve',
    display: { spender: OTHER_ADDRESS, isInfinite: true },
    warnings: ['The contract was reported for theft.', 'It is two days old.'],
  },
  {
    riskLevel: 'medium',
    action: 'caution',
    summary: 'A signature that lets others move tokens.',
    txType: 'sign_permit',
    display: { spender: OTHER_ADDRESS, amount: '250', tokenSymbol: 'USDC' },
  },
  {
    riskLevel: 'low',
    action: 'continue',
    summary: 'You send 1.5 ETH.',
    txType: 'contract_call',
    display: { amount: '1.5', tokenSymbol: 'ETH' },
  },
  { riskLevel: 'unknown', action: 'continue', summary: '', txType: '', display: {} },
];
