export { ImportMnemonicReviewScreen as default } from '@/features/onboarding/ImportMnemonicReviewScreen';
