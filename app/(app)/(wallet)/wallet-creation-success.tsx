export { WalletCreationSuccessScreen as default } from '@/features/onboarding/WalletCreationSuccessScreen';
