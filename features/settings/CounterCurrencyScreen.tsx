export { ScreenNotThereYet as CounterCurrencyScreen } from '@/ui/placeholder/ScreenNotThereYet';
