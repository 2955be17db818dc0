/*
 * Opens the wallet's action sheets one at a time with sample data. A table maps each button name
 * to a component, and SheetSamples renders a button and a sample for every entry, telling the
 * sample whether it is open and how to close. The samples stay mounted while closed, so a choice
 * kept in their state is still there at the next opening. Their callbacks end in local state or in
 * closing, so confirming a transfer here sends nothing.
 */
import { type ReactNode, useRef, useState } from 'react';
import { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import type { NetworkFeeSelection, NetworkFees, TransferFee } from '@/wallet/transferFee';
import { AppButton } from '../buttons/AppButton';
import { BrowserActionSheet } from '../sheets/BrowserActionSheet';
import { ImportWalletSheet } from '../sheets/ImportWalletSheet';
import { NetworkFeeActionSheet } from '../sheets/NetworkFeeActionSheet';
import { NetworkSelectActionSheet } from '../sheets/NetworkSelectActionSheet';
import { NetworksActionSheet } from '../sheets/NetworksActionSheet';
import { TabShortcutActionSheet } from '../sheets/TabShortcutActionSheet';
import { feeHelpers } from '../sheets/testing/feeHelpers';
import { WalletEcosystemSheet } from '../sheets/WalletEcosystemSheet';
import { VStack } from '../toolkit/VStack';
import type { SecurityAnalysis } from '../transfer/securityAnalysis';
import { TransferInfoActionSheet } from '../transfer/TransferInfoActionSheet';

/**
 * It is the sender, the signing account and the connected address, so those parts of the samples
 * agree with each other.
 */
const ADDRESS = '0x52908400098527886E0F7030069857D2E4169EE7';
const OTHER_ADDRESS = '0x8617E340B3D01FA5F11F306F4090FD50E238070D';
/**
 * The list is made once, when the module loads, so the sheets get the same array at each render.
 */
const NETWORKS = Object.values(NetworkConfigs);

/**
 * SheetSamples owns the open state: a sample can ask to be closed, but it can't open itself.
 */
interface SampleProps {
  isOpen: boolean;
  close: () => void;
}

/**
 * The key is the button's label and also the value that marks the open sample. The entries are
 * rendered as components, not called, which is what allows those with state to use hooks. Function
 * declarations are hoisted, so the table can name components that stand below it.
 */
const SAMPLES: Readonly<Record<string, (props: SampleProps) => ReactNode>> = {
  networks: NetworkSample,
  'several networks': NetworksSample,
  'import wallet': ({ isOpen, close }) => (
    <ImportWalletSheet
      isOpen={isOpen}
      onClose={close}
      onSelectMnemonic={close}
      onSelectPrivateKey={close}
    />
  ),
  // Choosing an ecosystem just closes the sheet, as the choice is not used.
  ecosystem: ({ isOpen, close }) => (
    <WalletEcosystemSheet isOpen={isOpen} intent="create" onClose={close} onSelect={close} />
  ),
  // Both fee entries use the same component, but each is mounted under its own key and so keeps
  // its own selection.
  fee: (props) => <FeeSample {...props} network={Network.ETHEREUM} />,
  'fee on Solana': (props) => <FeeSample {...props} network={Network.SOLANA} />,
  // Without a risk level the sheet shows a transfer with the security analysis turned off. The
  // entries after it vary level and action separately: a high risk comes once with "caution" and
  // once with "block".
  transfer: (props) => <TransferSample {...props} />,
  'safe transfer': (props) => <TransferSample {...props} riskLevel="low" action="continue" />,
  'doubtful transfer': (props) => <TransferSample {...props} riskLevel="medium" action="caution" />,
  'risky transfer': (props) => <TransferSample {...props} riskLevel="high" action="caution" />,
  'blocked transfer': (props) => <TransferSample {...props} riskLevel="high" action="block" />,
  'browser menu': BrowserSample,
  shortcuts: ({ isOpen, close }) => <TabShortcutActionSheet isOpen={isOpen} onClose={close} />,
};

/**
 * The capital letter in Sample matters: JSX takes a lower-case tag for a built-in element, not for
 * the variable.
 */
export function SheetSamples() {
  // Holds one name or null, so opening a sample closes the one before it.
  const [open, setOpen] = useState<string | null>(null);
  return (
    <VStack className="gap-2">
      {Object.entries(SAMPLES).map(([name, Sample]) => (
        <VStack key={name}>
          <AppButton
            size="sm"
            variant="outline"
            text={`Open ${name}`}
            onPress={() => setOpen(name)}
          />
          <Sample isOpen={open === name} close={() => setOpen(null)} />
        </VStack>
      ))}
    </VStack>
  );
}

/**
 * The chosen network is stored and handed back, so the sheet can mark it. The handler does not
 * call close itself.
 */
function NetworkSample({ isOpen, close }: SampleProps) {
  const [network, setNetwork] = useState(Network.BSC);
  return (
    <NetworksActionSheet
      isOpen={isOpen}
      onClose={close}
      networks={NETWORKS}
      selectedNetwork={network}
      onSelectNetwork={setNetwork}
    />
  );
}

/**
 * Networks that pass isEvm share the group "evm", and each other network forms a group of its own,
 * named by its value.
 */
function NetworksSample({ isOpen, close }: SampleProps) {
  // It starts with two networks, so that a multiple selection is visible at once.
  const [networks, setNetworks] = useState([Network.BSC, Network.BASE]);
  return (
    <NetworkSelectActionSheet
      multiple
      isOpen={isOpen}
      onClose={close}
      networks={NETWORKS}
      selectedNetworks={networks}
      getNetworkGroup={(network) => (feeHelpers.isEvm(network) ? 'evm' : network)}
      onSelectMultiple={setNetworks}
    />
  );
}

/**
 * The quotes cover Ethereum and Solana, the two networks that the table passes in. The estimate of
 * 21,000 gas is what a plain ETH transfer uses.
 */
function FeeSample({ isOpen, close, network }: SampleProps & { network: Network }) {
  // Nothing is selected at first, so the sheet gets neither a level nor custom gas. After a choice
  // the same object supplies both.
  const [selection, setSelection] = useState<NetworkFeeSelection>();
  return (
    <NetworkFeeActionSheet
      isOpen={isOpen}
      onClose={close}
      network={network}
      networkFees={{ [Network.ETHEREUM]: quote('ETH', 10n ** 9n), [Network.SOLANA]: quote('SOL') }}
      feeHelpers={feeHelpers}
      estimatedGas={21_000n}
      level={selection?.level}
      initialCustomGas={selection}
      onSelectLevel={setSelection}
    />
  );
}

/**
 * Builds the fees of one network from a base unit. For ETH the unit is 10^9 wei, or 1 gwei, so the
 * average price is 15 gwei; with the default of 500 it is 15 × 500 = 7,500.
 */
function quote(feeSymbol: string, unit = 500n): NetworkFees {
  // Both factors are bigint, because JavaScript throws when a bigint is multiplied by a number.
  // The priority fee stays at one unit on each level.
  const level = (name: TransferFee['level'], times: bigint, estimatedTime: number) => ({
    level: name,
    gasPrice: times * unit,
    maxFeePerGas: times * unit,
    maxPriorityFeePerGas: unit,
    estimatedTime,
    feeSymbol,
  });
  // Each step doubles the price and halves the estimated time, so the dearer level is also the
  // faster one.
  return {
    average: level('average', 15n, 60),
    fast: level('fast', 30n, 30),
    rapid: level('rapid', 60n, 15),
  };
}

/**
 * Partial lets the table pass a risk level and an action as plain props, or neither. The fee text
 * fits the fast Ethereum quote above: 21,000 gas at 30 gwei is 0.00063 ETH.
 */
function TransferSample(props: SampleProps & Partial<SecurityAnalysis>) {
  const { isOpen, close, riskLevel, action = 'continue' } = props;
  // Without a risk level this is undefined, which also turns the analysis off below. A warning is
  // added unless the action is "continue".
  const verdict = riskLevel && {
    riskLevel,
    action,
    summary: 'You send 1,250.5 USDT to a new address.',
    txType: 'contract_call',
    display: {},
    warnings: action === 'continue' ? [] : ['The recipient was reported for theft.'],
  };
  return (
    <TransferInfoActionSheet
      isOpen={isOpen}
      onCancel={close}
      onConfirm={close}
      securityAnalysisEnabled={verdict !== undefined}
      securityAnalysisLoading={false}
      securityAnalysis={verdict}
      networkFeeInfo={{ level: 'fast', costStr: '0.000630 ETH' }}
      networkFeeUsdApprox="≈ $1.89"
      transferSummary={{
        network: Network.ETHEREUM,
        tokenIconAddress: NATIVE_TOKEN_ADDRESS,
        tokenSymbol: 'ETH',
        amount: '1,250.5',
        fromAddress: ADDRESS,
        toAddress: OTHER_ADDRESS,
        signingAccount: { address: ADDRESS, walletName: 'Savings', accountNumber: 2 },
      }}
    />
  );
}

/**
 * The ref stays null, as no web view stands behind the menu.
 */
function BrowserSample({ isOpen, close }: SampleProps) {
  // Disconnecting removes the address but leaves the sheet open, so the change can be watched. The
  // flag is not set back until the sample is mounted again.
  const [isConnected, setIsConnected] = useState(true);
  return (
    <BrowserActionSheet
      isOpen={isOpen}
      onCancel={close}
      onClose={close}
      siteOrigin="https://swap.example.com"
      connectedAddress={isConnected ? ADDRESS : undefined}
      networkName="Ethereum"
      onSelectAccount={close}
      onSelectNetwork={close}
      onDisconnect={() => setIsConnected(false)}
      selectedDapp={{ url: 'https://swap.example.com' }}
      webviewRef={useRef(null)}
    />
  );
}
