export { SelectNetworkScreen as default } from '@/features/send/SelectNetworkScreen';
