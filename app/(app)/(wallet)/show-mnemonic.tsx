export { ShowMnemonicScreen as default } from '@/features/onboarding/ShowMnemonicScreen';
