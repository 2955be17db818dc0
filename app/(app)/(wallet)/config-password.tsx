export { ConfigPasswordScreen as default } from '@/features/onboarding/ConfigPasswordScreen';
