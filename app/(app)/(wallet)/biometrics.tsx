export { BiometricsScreen as default } from '@/features/onboarding/BiometricsScreen';
