export { TokenManagementScreen as default } from '@/features/tokens/TokenManagementScreen';
