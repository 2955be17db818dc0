export { BackupWalletScreen as default } from '@/features/onboarding/BackupWalletScreen';
