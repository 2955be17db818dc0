export { CounterCurrencyScreen as default } from '@/features/settings/CounterCurrencyScreen';
