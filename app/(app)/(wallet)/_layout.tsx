export { WalletOnboardingLayout as default } from '@/shell/stack/WalletOnboardingLayout';
