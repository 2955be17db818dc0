export { VerifyMnemonicScreen as default } from '@/features/onboarding/VerifyMnemonicScreen';
