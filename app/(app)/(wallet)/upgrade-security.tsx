export { UpgradeSecurityScreen as default } from '@/features/security-upgrade/UpgradeSecurityScreen';
