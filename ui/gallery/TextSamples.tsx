/*
 * Lays out a column of sample texts for looking over the text components side by side. One row is
 * drawn per size in SIZES, and the rows after that vary colour, weight, font and decoration,
 * partly through props and partly through class names.
 */
import { FlowSectionTitle } from '../text/FlowSectionTitle';
import { Text } from '../text/Text';
import { Heading } from '../toolkit/Heading';
import { VStack } from '../toolkit/VStack';

/**
 * `as const` keeps each name as a literal type instead of widening it to string. The names must
 * stay unique, because each one also serves as the React key of its row.
 */
const SIZES = ['2xs', 'xs', 'sm', 'md', 'lg', 'xl', '2xl', '3xl', '4xl'] as const;

/**
 * A sized row mixes Latin letters, digits and Chinese characters, so one line shows how the
 * scripts sit together at that size.
 */
export function TextSamples() {
  return (
    <VStack className="gap-2">
      <Heading>Heading: your wallet, your keys</Heading>
      <FlowSectionTitle accent=" 12">Section title</FlowSectionTitle>
      {SIZES.map((size) => (
        <Text key={size} size={size}>
          {size} 1,234.56 USDT 资产
        </Text>
      ))}
      <Text className="text-sm text-fg-secondary">text-sm secondary, the quick brown fox</Text>
      <Text className="font-mono text-sm text-fg-muted">0x52908400098527886E0F7030069857D2E4</Text>
      <Text className="font-semibold">font-semibold</Text>
      <Text bold underline>
        bold and underlined
      </Text>
      <Text highlight className="self-start">
        highlight
      </Text>
      <Text className="text-error-500">text-error-500</Text>
      <Text className="text-success-500">text-success-500</Text>
    </VStack>
  );
}
