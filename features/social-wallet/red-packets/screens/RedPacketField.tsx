/*
 * Draws a labelled text input as one form row for text, amounts or secrets. It holds no text of
 * its own: the parent passes the value and must store what onChange reports, or the typing won't
 * stay.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { InputField } from '@/ui/toolkit/Input';
import { redPacketTheme } from '../../../messaging-kit/redPacketTheme';
import { packetTexts } from './redPacketLook';

interface RedPacketFieldProps {
  label: string;
  value: string;
  onChange: (text: string) => void;
  isSecret?: boolean;
  /**
   * Asks for a decimal keyboard and aligns the text to the right. It doesn't filter the input, so
   * the parent still gets plain text and has to check it.
   */
  isNumeric?: boolean;
  /**
   * Gives the row the muted background. PendingCard uses it for the field it places inside a card.
   */
  isQuiet?: boolean;
}

/** A row of a form: what is asked for, and the answer. */
export function RedPacketField(props: RedPacketFieldProps) {
  const { label, value, onChange, isSecret, isNumeric, isQuiet } = props;
  const { mutedSurface, surface, primary } = redPacketTheme;
  return (
    <View style={[styles.row, { backgroundColor: isQuiet ? mutedSurface : surface }]}>
      <Text style={{ ...packetTexts.text, maxWidth: '45%' }}>{label}</Text>
      <InputField
        accessibilityLabel={label}
        autoCapitalize="none"
        autoCorrect={false}
        inputMode={isNumeric ? 'decimal' : 'text'}
        secureTextEntry={isSecret}
        value={value}
        style={{
          minWidth: 80,
          minHeight: 44,
          fontSize: 16,
          color: primary,
          textAlign: isNumeric ? 'right' : 'left',
        }}
        onChangeText={onChange}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 62,
    paddingLeft: 16,
    paddingRight: 4,
    paddingVertical: 8,
    borderRadius: 16,
    flexDirection: 'row',
    alignItems: 'center',
  },
});
