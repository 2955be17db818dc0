export { ImportMnemonicScreen as default } from '@/features/onboarding/ImportMnemonicScreen';
