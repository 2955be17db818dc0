/**
 * The look chosen for a card and the time of its confirmation.
 */
export type CardDesign = {
  cardFinish: string;
  nickname: string;
  pictures: Pictures;
  confirmedAt: number;
};

export type Pictures = { background?: Buffer; signature?: Buffer };
