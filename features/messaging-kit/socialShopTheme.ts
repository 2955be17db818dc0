/** The colours of what the shop sells are the same in every theme. */
export const socialShopTheme = { cream: '#FAF3E5', ink: '#24251F' } as const;
