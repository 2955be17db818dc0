export { EnableBiometricsScreen as default } from '@/features/onboarding/EnableBiometricsScreen';
