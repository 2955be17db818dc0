export { ImportPrivateKeyScreen as default } from '@/features/onboarding/ImportPrivateKeyScreen';
