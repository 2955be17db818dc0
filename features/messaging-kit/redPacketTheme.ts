/** A red packet is red in every theme. */
export const redPacketTheme = { red: '#BC4238', onRed: '#FFF4DF', gold: '#ECCD91' } as const;
