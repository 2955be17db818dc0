/*
 * Lays out buttons, an input and progress bars in several variants, so that their looks can be
 * compared on one screen. The buttons with a handler share one that shows a toast, and the input
 * keeps its text in local state. Nothing typed or pressed here leaves the component.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import Search from 'lucide-react-native/icons/search';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { useState } from 'react';
import { AppButton } from '../buttons/AppButton';
import { GradientButton, SecondaryButton } from '../buttons/presets';
import { useAppToast } from '../toast/useAppToast';
import { FormControl, FormControlLabel } from '../toolkit/FormControl';
import { HStack } from '../toolkit/HStack';
import { Icon } from '../toolkit/Icon';
import { Input, InputField } from '../toolkit/Input';
import { Progress } from '../toolkit/Progress';
import { VStack } from '../toolkit/VStack';

/**
 * Several samples leave out onPress because they show a look, such as the disabled, loading or
 * text-only button. The bare disabled and loading props stand for true.
 */
export function ControlSamples() {
  // The hook is called while rendering, as React requires; the handler below then uses its result.
  const toast = useAppToast();
  // The field is controlled: onChangeText stores the text here and value hands it back, so typing
  // would not last without the setter.
  const [text, setText] = useState('');
  // The labels speak of sending and deleting, but a press does no more than show this toast.
  const action = () => toast.show({ title: 'Copied', message: 'Please try again later' });
  return (
    <VStack className="gap-3">
      <AppButton text="Send 1,000 USDT" onPress={action} />
      <AppButton text="Disabled" disabled />
      <AppButton text="Loading" loading />
      <AppButton text="Cancel surface" variant="outline" onPress={action} />
      <AppButton text="Cancel surface" variant="outline" loading />
      <AppButton
        text="Neutral with icon"
        intent="neutral"
        leadingIcon={<Icon as={ShieldCheck} className="text-brand-cancel-text" />}
      />
      <AppButton text="Delete wallet" intent="danger" onPress={action} />
      <AppButton text="Text only" variant="ghost" />
      <AppButton text="Text only, danger" variant="ghost" intent="danger" loading />
      <AppButton text="Own height and radius" className="h-[52px] rounded-[28px]" />
      <HStack className="gap-2">
        <SecondaryButton text="Small" size="xs" className="flex-1" />
        <GradientButton text="Next" icon={ArrowRight} className="flex-1" />
      </HStack>
      <FormControl>
        <FormControlLabel>Recipient</FormControlLabel>
        <Input>
          <Icon as={Search} className="ml-3 text-fg-muted" />
          <InputField
            accessibilityLabel="Recipient"
            placeholder="Address or name"
            value={text}
            onChangeText={setText}
          />
        </Input>
      </FormControl>
      <Progress value={0.4} />
      <Progress value={0.7} size="sm" />
    </VStack>
  );
}
