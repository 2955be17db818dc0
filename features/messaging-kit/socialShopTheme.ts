/** The shop's page is dark in every theme, and so are the pages of red packets, which share it. */
export const socialShopTheme = {
  page: '#191A18',
  surface: '#242522',
  mutedSurface: '#30302B',
  primary: '#F7F3E9',
  secondary: '#B8B7AD',
  divider: '#41413A',
  gold: '#ECCD91',
  onGold: '#34291B',
  cream: '#FAF3E5',
  ink: '#24251F',
  error: '#F2A298',
} as const;
