import { record, string, time } from './values';

/** Whom the cards belong to. */
export interface UCardIdentity {
  userId: string;
  /** The holder's id at the mining service. */
  marudoUserId: string;
  legalName: string;
  englishName: string;
  phone: string;
  email: string;
  createdAt: string;
}

export interface UCardRegistrationForm {
  legalName?: string;
  englishName?: string;
  phone?: string;
  email: string;
  emailCode: string;
}

const ENGLISH_NAME = /^[A-Za-z][A-Za-z -]{1,99}$/;
const PHONE = /^\+[1-9]\d{6,14}$/;
const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;
const CODE = /^\d{6}$/;

export function parseIdentity(value: unknown): UCardIdentity {
  const sent = record(value);
  return {
    userId: string(sent.userId, 32),
    marudoUserId: string(sent.marudoUserId, 32),
    legalName: string(sent.legalName, 200),
    englishName: string(sent.englishName, 200),
    phone: string(sent.phone, 100),
    email: string(sent.email, 320),
    createdAt: time(sent.createdAt),
  };
}

/** Names and phone may be left out; the address must be free of blanks around it. */
export function registrationValid(form: UCardRegistrationForm): boolean {
  const { legalName, englishName, phone, email, emailCode } = form;
  return (
    (!legalName || legalName.trim().length >= 2) &&
    (!englishName || ENGLISH_NAME.test(englishName.trim())) &&
    (!phone || PHONE.test(phone)) &&
    EMAIL.test(email) &&
    CODE.test(emailCode)
  );
}
