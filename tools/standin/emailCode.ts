/** Nobody reads real mail here, so every mail holds the same code. */
export const EMAIL_CODE = '246810';
