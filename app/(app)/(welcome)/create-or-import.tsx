export { CreateOrImportScreen as default } from '@/features/onboarding/CreateOrImportScreen';
