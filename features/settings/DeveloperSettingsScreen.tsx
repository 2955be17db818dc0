import { useState } from 'react';
import { useLocalSearchParams } from 'expo-router';
import { Network } from '@/config/network';
import { NetworkAccountBackfillSheet } from '@/wallet/sheets/NetworkAccountBackfillSheet';
import { WalletSessionSheetContainer } from '@/wallet/sheets/WalletSessionSheetContainer';
import { NetworkFeeActionSheetContainer } from '@/features/send/NetworkFeeActionSheetContainer';
import { AppButton } from '@/ui/buttons/AppButton';
import { Box } from '@/ui/toolkit/Box';
import { SettingsSection } from './SettingsSection';
import { InlineOptionList } from './InlineOptionList';
import { DropdownTrailing } from './DropdownTrailing';
import { SecondPageShell } from './SecondPageShell';
import { SecurePasscodeEntryShell } from './SecurePasscodeEntryShell';
import Bell from 'lucide-react-native/icons/bell';

export function DeveloperSettingsScreen() {
  const [open, setOpen] = useState('');
  const [log, setLog] = useState<string[]>([]);
  const [v, setV] = useState('');
  const add = (s: string) => () => setLog((l) => [...l, s]);
  if (open === 'tray')
    return (
      <SecurePasscodeEntryShell
        progressText="Step 1 of 2" title="Set Passcode" hint="At least 6 characters" value={v} onChange={setV}
        primaryLabel="Next" onPrimary={() => setOpen('')} footerNote="This passcode protects the wallet on this phone." errorText="no match"
      />
    );
  return (
    <SecondPageShell title="Preview">
      <Box className="gap-2">
        {['backfill', 'connect', 'manage', 'provider', 'fee', 'tray'].map((k) => (
          <AppButton key={k} size="sm" text={k} onPress={() => setOpen(k)} />
        ))}
        <AppButton size="sm" text={`log ${log.join(' ')}`} />
        <SettingsSection
          rows={[
            { key: 'a', icon: Bell, title: 'Row with value', value: 'Some long value that is cut', onPress: () => {} },
            { key: 'b', icon: Bell, title: 'Danger', subtitle: 'A longer description of what it does, over two lines in total', danger: true },
            { key: 'c', icon: Bell, title: 'Options', trailing: <DropdownTrailing value="One" isExpanded />, onPress: () => {},
              expandedContent: <InlineOptionList options={[{ value: 'a', label: 'One', isSelected: true }, { value: 'b', label: 'Two', isSelected: false }]} onSelect={() => {}} /> },
          ]}
        />
      </Box>
      <NetworkAccountBackfillSheet isOpen={open === 'backfill'} onClose={() => setOpen('')} isSubmitting={false} onConfirm={() => {}} />
      <NetworkFeeActionSheetContainer isOpen={open === 'fee'} onClose={() => setOpen('')} network={Network.BSC} {...({} as any)} />
      <WalletSessionSheetContainer
        isOpen={['connect', 'manage', 'provider'].includes(open)}
        mode={open === 'connect' ? 'connect' : 'manage'}
        initialStep={open === 'provider' ? 'provider' : undefined}
        onClose={() => { add('close')(); setOpen(''); }}
        onConnected={() => { add('connected')(); setOpen(''); }}
        onDisconnect={add('disconnect')}
        onSwitchStart={add('switch')}
        onAccountChanged={(a) => add('changed:' + a.slice(0, 6))()}
        onWalletSelected={(k) => add(k)()}
      />
    </SecondPageShell>
  );
}
