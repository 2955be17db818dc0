export { NetworkManagementScreen as default } from '@/features/settings/NetworkManagementScreen';
